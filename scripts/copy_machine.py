#!/usr/bin/env python3
"""Makes a new slot machine as the copy of a downloaded one, ready to play. What to change then: docs/machines.md.

    python3 scripts/copy_machine.py SLOT_ZIZORIV_01 SLOT_MFOUNTAIN_02 DeziridaDoroveva02 ddd02

The id and the name behind "Casino2D" are those of src/data/Rododivi_Name_Type.h; the short name is yours.
"""
import json
import re
import subprocess
import sys
from pathlib import Path

ROOT = Path(__file__).parent.parent
RECORDS = ROOT / "server/data/slot/machine/slotParam_001.rows"
PICTURES = ROOT / "server/data/bonusGame/bonusGameImageData.rows"
GUIDES = ROOT / "assets/Scene/Casino000/Prefab/Message/SlotGuide/Page1"
FLAGS, FLAG_ROWS = ROOT / "src/data/player/FlagID.h", ROOT / "server/data/flag/userFlagParam.json"
FIRST_PLAY = "USER_FLAG_TUT_FIRST_PLAY_"
SHEETS = ("assets/Scene/CasinoLobby/Machines.svg", "assets/Scene/Casino000/Prefab/Message/SlotsMenuParts.svg",
          "server/assets/RemoteCommonAssets/SlotIconAtlas.svg")


def read_machines():
    return {record["slotID"]: (file, record["basic"])
            for file in sorted(RECORDS.glob("*.json")) for record in json.loads(file.read_text())}


def check(machines, old_id, new_id, name, short):
    if old_id not in machines or not machines[old_id][1].get("isAddressable"):
        sys.exit(f"{old_id} is no downloaded machine")
    if machines[old_id][1]["isBattleSlot"]:  # its files belong to its event
        sys.exit(f"{old_id} fights bosses: docs/battles.md tells how such a machine is made")
    if new_id in machines:
        sys.exit(f"{new_id} is there already")
    for _, basic in machines.values():
        if name == basic["slotName"] or short == basic["slotShortName"]:
            sys.exit(f"{name} or {short} is the name of another machine")
    known = (ROOT / "src/data/Rododivi_Name_Type.h").read_text()
    if not re.search(rf"\b{new_id}\b", known) or f'"Casino2D{name}"' not in known:
        sys.exit(f"{new_id} or Casino2D{name} is missing in src/data/Rododivi_Name_Type.h")


def copy_folder(source, target, rename):
    for file in sorted(source.rglob("*")):
        if file.is_file():
            copy = target / rename(file.relative_to(source).as_posix())
            copy.parent.mkdir(parents=True, exist_ok=True)
            if file.suffix in (".svg", ".yaml"):
                copy.write_text(rename(file.read_text()))
            else:  # a picture in place of a drawn one, or a recording
                copy.write_bytes(file.read_bytes())


def add_picture(sheet, old, new):
    """Into a free place of a row with pictures of its size, or else below all."""
    text = sheet.read_text()
    if f'<svg id="{new}"' in text:
        return
    element = re.search(rf'^  <svg id="{old}".*?^  </svg>\n', text, re.M | re.S).group()
    box = re.compile(r'^ *<svg id="[^"]*" x="(\d+)" y="(\d+)" width="(\d+)" height="(\d+)"', re.M)
    taken = [tuple(map(int, found)) for found in box.findall(text)]
    _, _, width, height = map(int, box.match(element).groups())
    sheet_width, sheet_height = map(int, re.match(r'<svg [^>]*?width="(\d+)" height="(\d+)"', text).groups())
    rows = sorted({top for _, top, w, h in taken if (w, h) == (width, height)})
    rows.append(10 + max(top + h for _, top, _, h in taken))
    x, y = next((x, y) for y in rows for x in range(10, sheet_width - width + 1, width + 10)
                if not any(left < x + width and x < left + w and top < y + height and y < top + h
                           for left, top, w, h in taken))
    element = re.sub(r'id="[^"]*" x="\d+" y="\d+"', f'id="{new}" x="{x}" y="{y}"', element, count=1)
    element = element.replace(f"{old}_", f"{new}_")  # its own colours
    text = re.sub(r'height="\d+"', f'height="{max(sheet_height, y + height + 10)}"', text, count=1)
    end = text.rindex("</svg>")
    sheet.write_text(text[:end] + element + text[end:])


def add_flag(machine):
    """Without one the player is shown around at every visit."""
    text, flag = FLAGS.read_text(), FIRST_PLAY + machine
    if re.search(rf"\b{flag}\b", text):
        return
    rows = FLAG_ROWS.read_text().splitlines(keepends=True)
    last = max(i for i, row in enumerate(rows) if FIRST_PLAY + "SLOT_" in row)
    before = json.loads(rows[last].rstrip().rstrip(","))
    rows.insert(last + 1, json.dumps({"name": flag, "bit": before["bit"] + 1, "client": True}) + ",\n")
    FLAG_ROWS.write_text("".join(rows))
    FLAGS.write_text(text.replace(before["name"], f"{before['name']},\n                {flag}", 1))


def main():
    if len(sys.argv) != 5:
        sys.exit(__doc__)
    old_id, new_id, name, short = sys.argv[1:]
    machines = read_machines()
    check(machines, old_id, new_id, name, short)
    record, basic = machines[old_id]
    old_name, old_short = basic["slotName"], basic["slotShortName"]

    def rename(text):
        """All but the names of classes, which the copy shares."""
        classes = "(?<!SlotPanel)(?<!SlotHandler)(?<!BonusGame)"
        text = re.sub(rf"{classes}{old_name}|(?<=Scene/BonusGame){old_name}", name, text)
        return text.replace(old_short, short).replace(old_id, new_id)

    copy_folder(ROOT / "server/assets/SlotAssets" / old_name, ROOT / "server/assets/SlotAssets" / name, rename)
    copy_folder(ROOT / "assets/Scene" / f"BonusGame{old_name}", ROOT / "assets/Scene" / f"BonusGame{name}", rename)
    place = 1 + max(int(file.name[:2]) for file, other in machines.values() if not other["isBattleSlot"])
    copy = rename(record.read_text())
    if "termID" not in basic:  # then it would be open to everybody, whatever its stage
        copy = copy.replace('"basic": {', '"basic": {"termID": "TERM_OPEN_TO_ALL", ', 1)
    copy = re.sub(r'"stageNum": \d+', '"stageNum": 0', copy, count=1)  # that stage brings the old one
    copy = re.sub(r'"isVipSlot": true, "requireVipRank": \d+', '"isVipSlot": false', copy, count=1)
    (RECORDS / f"{place:02}-{name.lower()}.json").write_text(copy)

    pictures = [row for file in PICTURES.glob("*.json") for row in json.loads(file.read_text())]
    first = 1 + max(row["id"] for row in pictures)
    rows = [{**json.loads(rename(json.dumps(row))), "id": first + i}
            for i, row in enumerate(row for row in pictures if row["slot"] == old_id)]
    if rows:
        text = ",\n".join(json.dumps(row, ensure_ascii=False) for row in rows)
        (PICTURES / f"{name.lower()}.json").write_text(f"[\n{text}\n]\n")
    for sheet in SHEETS:
        add_picture(ROOT / sheet, basic["sprite"], short)
    (GUIDES / f"{name}Guide.yaml").write_text(rename((GUIDES / f"{old_name}Guide.yaml").read_text()))
    for file in ("machines", "guides"):
        for texts in sorted((ROOT / "server/messages").glob(f"*/{file}.yaml")):
            text = texts.read_text()
            if f"_{new_id}:" not in text:
                message = re.search(rf"^  MSG_ID_[A-Z]+_{old_id}: .*\n", text, re.M).group()
                texts.write_text(text.rstrip("\n") + "\n" + message.replace(old_id, new_id))
    add_flag(new_id)
    subprocess.run([sys.executable, ROOT / "scripts/how_to_play.py"], check=True)


main()
