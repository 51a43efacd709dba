# Fails when the tables of the quest are not what their script writes today:
#
#     cmake -D ROOT=. -D PYTHON=python3 -D COPY=build/questMap -P cmake/QuestMap.cmake
cmake_minimum_required(VERSION 3.25)

file(REMOVE_RECURSE ${COPY})
file(COPY ${ROOT}/scripts/quest_map.py DESTINATION ${COPY}/scripts)
file(COPY ${ROOT}/server/data DESTINATION ${COPY}/server)
execute_process(COMMAND ${PYTHON} ${COPY}/scripts/quest_map.py COMMAND_ERROR_IS_FATAL ANY)
execute_process(COMMAND diff -rq ${ROOT}/server/data ${COPY}/server/data RESULT_VARIABLE differs)
if(differs)
    message(FATAL_ERROR "Run scripts/quest_map.py, see docs/quest.md")
endif()
