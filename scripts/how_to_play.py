#!/usr/bin/env python3
"""Writes the pages that explain each machine, from its own record: what its symbols pay and do.

    python3 scripts/how_to_play.py

The pages of the lobby stand in server/data/howToPlay/howToPlay.rows/lobby.json.
"""
import json
import re
from pathlib import Path

ROOT = Path(__file__).parent.parent
MACHINES = ROOT / "server/data/slot/machine/slotParam_001.rows"
LEFT, RIGHT, TOP, ROW = -215, 215, -75, 140


def times(percent):
    return f"×{percent / 100:g}"


def pays(table):
    return "\n".join(f"{length}: {times(table[length])}" for length in sorted(table, reverse=True))


def message(table):
    return "MSG_ID_HTP_PAYS_" + "_".join(f"{length}X{table[length]}" for length in sorted(table))


def explain(machine, texts):
    """The rules come first. Symbols that pay stand in two columns, the dearest first; the others say what they do."""
    scene, atlas = machine["slotID"], machine["basic"]["symbolAtlas"]
    symbols = machine["symbols"]
    drawn = {cell["val"] for reels in machine["reels"].values() for rate in reels["rates"].values()
             for column in rate["rates"] for cell in column["rates"]}
    shown = {}
    for name, entry in symbols["extend"].items():
        if name in drawn and entry.get("vertical", 1) <= 1 and entry.get("horizontal", 1) <= 1:
            shown.setdefault(entry["define"], entry["sprite"])
    rows = []

    def add(page, kind, text, sprite, x, y):
        rows.append({"id": f"{scene}_{len(rows)}", "scene": scene, "panelType": page, "contentType": kind, "textID": text,
                     "atlasID": "" if sprite.startswith("icon_") else atlas, "sprite": sprite, "x": x, "y": y})

    paying = [name for name in shown if symbols["define"][name].get("payTable")]
    counters = {symbols["define"][name].get("option", {}).get("counter"): shown[name] for name in shown}
    spins = {length: number for length, number in enumerate(machine["freeSpin"]["spinsTable"]) if number}
    free_spins = "MSG_ID_HTP_SPINS_" + "_".join(f"{length}X{spins[length]}" for length in spins)
    texts[free_spins] = "FREE_SPINS\n" + "   ".join(f"{length}: +{spins[length]}" for length in spins)
    basics = [("MSG_ID_HTP_BET", "icon_coin"), ("MSG_ID_HTP_LINES", shown[paying[0]]),
              (free_spins, counters["FREE_SPIN"])]
    if "BOSS" in counters:
        basics.append(("MSG_ID_HTP_BATTLE", counters["BOSS"]))
    for place, (text, sprite) in enumerate(basics):
        add("BASIC", "NORMAL", text, sprite, 0, TOP - ROW * place)

    paying.sort(key=lambda name: -max(symbols["define"][name]["payTable"].values()))
    for place, name in enumerate(paying):
        table = symbols["define"][name]["payTable"]
        texts[message(table)] = pays(table)
        add("PAY_TABLE", "NORMAL_R" if place % 2 else "NORMAL_L", message(table), shown[name],
            RIGHT if place % 2 else LEFT, TOP - ROW * (place // 2))
    y = TOP
    for name in shown:
        define = symbols["define"][name]
        counter = define.get("option", {}).get("counter")
        text = "MSG_ID_HTP_WILD" if define.get("wild") else f"MSG_ID_HTP_{counter}" if counter else None
        if text:
            add("HOW_TO_PLAY", "NORMAL", text, shown[name], 0, y)
            y -= ROW
    return rows


rows, texts = [], {}
for file in sorted(MACHINES.glob("*.json")):
    for record in json.loads(file.read_text()):
        rows += explain(record, texts)
out = ROOT / "server/data/howToPlay/howToPlay.rows/machines.json"
out.parent.mkdir(parents=True, exist_ok=True)
out.write_text("[\n" + ",\n".join(json.dumps(row) for row in rows) + "\n]\n")


def free_spins_in(language):
    slot = (ROOT / "server/messages" / language / "slot.yaml").read_text()
    return re.search(r'MSG_ID_GAME_SLOT_FREE_SPINS: "?([^"\n]+)', slot)[1]


def spoken(text, language):
    """Most languages write 2,5 where English has 2.5, and French leaves room before a colon."""
    text = text.replace("FREE_SPINS", free_spins_in(language))
    if language not in ("eng", "hin"):
        text = text.replace(".", ",")
    return text.replace(":", " :") if language == "fre" else text


for file in (ROOT / "server/messages").glob("*/pays.yaml"):
    language = file.parent.name
    head = "# What symbols pay, by the length of a run, and how many free spins they bring. Written by scripts/how_to_play.py.\n" if language == "eng" else ""
    file.write_text(head + "tutorial:\n" + "".join(
        f"  {name}: {json.dumps(spoken(text, language), ensure_ascii=False)}\n" for name, text in sorted(texts.items())))
