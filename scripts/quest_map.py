#!/usr/bin/env python3
"""Writes the quest map: where its stages stand, and the missions of all that nobody has written by hand.

    python3 scripts/quest_map.py

The map has 260 stages of its own and goes on with a block of 300, which is repeated as often as it takes.
"""
import json
import math
from pathlib import Path

DATA = Path(__file__).parent.parent / "server/data"
NORMAL, BOSS, BONUS, NEW, EXTRA, CHALLENGE, BATTLE = 0, 1, 2, 3, 6, 7, 9
OWN_STAGES, BLOCK = 260, 300
FIRST_X = -430
# What the table stage/stageData.rows/normal.json tells of; the pattern begins behind it.
WRITTEN = 30
STAGES = 301


def place(index, x):
    """High and low in turn, never quite the same."""
    high = index % 2 == 1
    y = -200 + 30 * math.sin(index * 1.7) + (125 if high else 0) + (40 if index % 10 == 5 else 0)
    return [round(x), round(y)]


def new_machines():
    """The machines that stages open, by their numbers."""
    found = {}
    for path in sorted((DATA / "slot/machine/slotParam_001.rows").glob("*.json")):
        for row in json.loads(path.read_text()):
            if row["basic"]["isEnterData"] and row["basic"]["stageNum"] > 0:
                found[row["basic"]["stageNum"]] = row["basic"]
    return found


def kind(number):
    if number % 20 == 0:
        return BOSS
    return BONUS if number % 10 == 5 else NORMAL


def stages(count, x, first):
    found = []
    for index in range(count):
        number = first + index
        found.append({"sym": kind(number), "pos": place(index, x)})
        x += 150 + 18 * math.sin(index * 2.3)
    return found


def routes(found):
    """A bend in each way: its control points lie beside the straight line."""
    ways = []
    for index, (a, b) in enumerate(zip(found, found[1:])):
        (ax, ay), (bx, by) = a["pos"], b["pos"]
        bend = 14 if index % 2 else -14
        ways.append({"p": [(2 * ax + bx) // 3, (2 * ay + by) // 3 + bend, (ax + 2 * bx) // 3, (ay + 2 * by) // 3 + bend]})
    return ways


def area(map_id, found, **more):
    return {"eventID_": map_id, "background_": "Sky", "foreground_": "Land", "bgm_": "BGM_LOBBY_HOME01",
            "stageData_": found, "routeData_": routes(found)} | more


def write(path, value):
    """A record a line, so that changes can be read."""
    if isinstance(value, dict):
        text = "{\n" + ",\n".join(
            f"{json.dumps(key)}: " + (lines(part) if isinstance(part, list) else json.dumps(part))
            for key, part in value.items()) + "\n}\n"
    else:
        text = lines(value) + "\n"
    (DATA / path).parent.mkdir(parents=True, exist_ok=True)
    (DATA / path).write_text(text)


def lines(rows):
    return "[\n" + ",\n".join(json.dumps(row) for row in rows) + "\n]"


# Machine, bet list, a symbol to collect, how many of them a spin shows, and how many lines a spin wins on. bench_Return
# tells the last one.
PLAYS = [("SLOT_FAFNIR_01", "BET_SMALL", "CROWN", 0.86, 0.57), ("SLOT_ZIZORIV_01", "BET_MIDDLE", "LANTERN", 2.0, 0.72),
         ("SLOT_ROREVIRIZE_01", "BET_LARGE", "STAR", 2.0, 2.2), ("SLOT_TDRAGON_01", "BET_MIDDLE", "BLOSSOM", 1.3, 0.56),
         ("SLOT_LEVIATHAN_01", "BET_LARGE", "ANCHOR", 2.0, 0.72), ("SLOT_MFOUNTAIN_01", "BET_MIDDLE", "KOI", 2.2, 0.63),
         ("SLOT_HSTRIKE_01", "BET_MIDDLE", "MEAD", 2.4, 0.66), ("SLOT_LORDSUN_01", "BET_LARGE", "SNAKE", 1.55, 0.49),
         ("SLOT_TNINJA_01", "BET_LARGE", "GATE", 1.4, 0.64), ("SLOT_TPIRATES_01", "BET_LARGE", "ANCHOR", 1.3, 0.46)]
SPIN, PAYOUT, FREE_SPIN, SYMBOL, LINE, BIG_WIN = 1, 2, 3, 5, 6, 7
LIMIT = 6


def fives(number):
    return 5 * round(number / 5)


def usual_bet(number):
    """Only millions bring experience."""
    return 2_000_000 if number <= 40 else 5_000_000 if number <= 120 else 10_000_000


def mission(number, turn):
    slot, bets, symbol, symbols_a_spin, lines_a_spin = PLAYS[(number + turn) % len(PLAYS)]
    is_free = number % 10 == 5
    # What costs nothing is played at the highest bet of its list.
    bets, bet = ("BET_GIFT", 2_000_000) if is_free else (bets, usual_bet(number))
    level = 1 + number // 20
    wanted = [
        {"type": SPIN, "threshold": 25 + 5 * min(level, 15), "restrictions": []},
        {"type": SYMBOL, "threshold": fives(60 * symbols_a_spin * (0.75 + 0.01 * min(level, 15))),
         "restrictions": [{"type": LIMIT, "param": 60}],
         "param": {"symbols": [symbol]}},
        {"type": PAYOUT, "threshold": bet * (40 + 10 * min(level, 20)), "restrictions": []},
        {"type": FREE_SPIN, "threshold": 1 + min(level // 4, 3), "restrictions": []},
        {"type": LINE, "threshold": fives((30 + 5 * min(level, 15)) * lines_a_spin), "restrictions": []},
        {"type": BIG_WIN, "threshold": 2 + min(level // 3, 4), "restrictions": [], "param": {"winLevel": "BIG"}},
    ][(number + 3 * turn) % 6]
    # What costs nothing has one sentence of its own, which speaks of chips.
    if is_free:
        wanted = {"type": PAYOUT, "threshold": bet * (30 + 2 * min(level, 15)), "restrictions": [{"type": LIMIT, "param": 80}]}
    return {"slotID": slot, "bet": bets, "defaultBet": bet, "isFree": is_free, "mission": wanted}


# The stages whose first mission brings a card.
CARDS = {12: "bear", 15: "frog", 20: "monkey", 25: "wolf", 30: "pig", 40: "cat", 50: "koala", 65: "cow", 80: "raccoon",
         100: "tiger", 120: "lion"}


# What only counts at the highest bet, in free spins or in bonus games. The first has a list with one bet, which players of
# that stage can pay; a run of free spins and a bonus game bring about twelve times the bet.
MAX_BET, IN_FREE_SPINS, IN_BONUS_GAMES = 1, 2, 3
WITHOUT_BONUS_GAME = {"SLOT_ROREVIRIZE_01"}


def narrow_mission(number, turn):
    bet = usual_bet(number)
    level = min(1 + number // 20, 15)
    slot, bets = PLAYS[(number + turn) % len(PLAYS)][:2]
    only = 1 + number // 2 % 3
    if only == IN_BONUS_GAMES and slot in WITHOUT_BONUS_GAME:
        only = IN_FREE_SPINS
    if only == MAX_BET:
        bets = f"BET_HIGHEST_{bet // 1_000_000}M"
    spins = 40 + 10 * level if only == MAX_BET else 10 + level
    return {"slotID": slot, "bet": bets, "defaultBet": bet, "isFree": False,
            "mission": {"type": PAYOUT, "threshold": bet * spins, "restrictions": [{"type": only}]}}


def missions(number):
    found = [mission(number, turn) for turn in range(2 if number % 2 else 3)]
    if number % 2 and number % 10 != 5:
        found.append(narrow_mission(number, len(found)))
    if number in CARDS:
        found[0]["rewardCard"] = f"CARD_ID_{CARDS[number]}"
    return found


def stage_record(number):
    rewards = [{"id": "ITEM_FCHIP", "category": 1, "num": 50_000_000 + 1_000_000 * min(number, 100)}]
    if number % 3 == 0:
        rewards.append({"id": "ITEM_FGEM", "category": 6, "num": 3 if number % 20 else 10})
    return {"stageID": f"S{number:05}", "areaID": "NORMAL", "eventID": "", "title": "MSG_ID_GAME_STAGE_TITLE",
            "canReplay": False, "rewards": rewards,
            "missions": missions(number)}


def challenge_record(number):
    return {"stageID": f"X{number:05}", "areaID": "EXP_0001", "eventID": "", "title": "MSG_ID_GAME_CHALLENGE_TITLE",
            "canReplay": True, "rewards": [{"id": "ITEM_FCHIP", "category": 1, "num": 100_000_000},
                                           {"id": "ITEM_FGEM", "category": 6, "num": 5}],
            "missions": [mission(400 + 7 * number, 0)]}


def event_map(event):
    """One stage for each of the event's own. The last one can be won for ever, behind a boss."""
    own = json.loads((DATA / f"stage/stageData.rows/{event.lower().replace('_', '')}.json").read_text())
    found = stages(len(own), FIRST_X, 1)
    for stage, record in zip(found, own):
        stage |= {"sym": BATTLE, "stgID": record["stageID"]}
    found[-2]["sym"] = BOSS
    found[-1] |= {"sym": EXTRA, "msgID": "MSG_ID_GAME_MAP_ENDLESS"}
    return area(event, found, bgm_="BGM_LOBBY_HOME01")


machines = new_machines()
own = stages(OWN_STAGES, FIRST_X, 1)
for number, machine in machines.items():
    if number <= OWN_STAGES:
        own[number - 1] |= {"sym": NEW, "icnName": machine["sprite"], "msgID": machine["titleMessageID"]}
write("lobbyMap/normal/normalAreaData.json", area("NORMAL", own))
write("lobbyMap/normal/additionalLobbyMap.json", area("ADDITIONAL", stages(BLOCK, 150, OWN_STAGES + 1)))
write("lobbyMap/normal/normalAreaNewSlotListData.json",
      [{"name": "NORMAL_AREA_NEW_SLOT_LIST", "stage": number - 1, "sprite": machine["sprite"]}
       for number, machine in sorted(machines.items()) if number > OWN_STAGES])
challenge = [{"sym": CHALLENGE, "pos": [index * 260, -150 + 60 * (index % 2)], "msgID": "MSG_ID_GAME_CHALLENGE"}
             for index in range(3)]
write("lobby/map/normal/challengeMissionAreaData01.json", area("EXP_0001", challenge))
write("stage/stageData.rows/pattern.json", [stage_record(number) for number in range(WRITTEN + 1, STAGES + 1)])
write("stage/stageData.rows/challenge.json", [challenge_record(number) for number in range(1, 4)])
for event in ("EVENT_0017", "EVENT_0018", "EVENT_0019"):
    write(f"lobby/map/{event}/areaData01.json", event_map(event))
