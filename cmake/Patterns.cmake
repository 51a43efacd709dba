# A folder inside a pattern of file(GLOB), to which a bracket in its name would be the beginning of a set of letters.
function(as_pattern result folder)
    string(REPLACE "[" "[[]" pattern "${folder}")
    set(${result} "${pattern}" PARENT_SCOPE)
endfunction()
