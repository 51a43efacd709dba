#!/usr/bin/env python3
"""Writes the message tables of server/data/Message/ from the texts beside this file.

Every language gets every message: what it does not translate stands there in English.
"""
import json
import pathlib
import sys

import yaml

HERE = pathlib.Path(__file__).parent
TABLES = HERE.parent / "data" / "Message"
LANGUAGES = ["jpn", "eng", "esp", "fre", "ger", "ita", "ara", "prt", "rus", "dut", "hin", "ind", "dnk", "fin", "nor", "swe"]
SHOWN_IN_ENGLISH = ["jpn", "ara"]  # their tables hold the names alone, the client adds the English texts


def read(language):
    path = HERE / f"{language}.yaml"
    return yaml.load(path.read_text(encoding="utf-8"), Loader=yaml.BaseLoader) if path.exists() else {}


def rows(language, english, translated):
    for number, (name, text) in enumerate(english.items(), start=1):
        row = {"id": number, "name": name}
        if language not in SHOWN_IN_ENGLISH:
            row[language] = translated.get(name, text)
        yield json.dumps(row, ensure_ascii=False)


def main():
    english = read("eng")
    TABLES.mkdir(parents=True, exist_ok=True)
    for language in LANGUAGES:
        texts = read(language)
        for kind, messages in english.items():
            translated = texts.get(kind, {})
            unknown = translated.keys() - messages.keys()
            if unknown:
                sys.exit(f"{language}.yaml: no such message in eng.yaml: {', '.join(sorted(unknown))}")
            table = ",\n".join(rows(language, messages, translated))
            path = TABLES / f"MessageData_{kind}_{language}.json"
            path.write_text(f"[\n{table}\n]\n" if table else "[]\n", encoding="utf-8")


if __name__ == "__main__":
    main()
