#!/usr/bin/env python3
"""Writes the quest map: where its stages stand, the missions of all that nobody has written by hand, and the bets of all
missions.

    python3 scripts/quest_map.py

The map has 260 stages of its own and goes on with a block of 300, which is repeated as often as it takes.
"""
import json
import math
import re
import sys
from pathlib import Path

DATA = Path(__file__).parent.parent / "server/data"
NORMAL, BOSS, BONUS, NEW, BONUS_INFO, EXTRA, CHALLENGE, BATTLE = 0, 1, 2, 3, 5, 6, 7, 9
OWN_STAGES, BLOCK = 260, 300
FIRST_X = -430
# What the table stage/stageData.rows/normal.json tells of; the pattern begins behind it.
WRITTEN = 30


def place(index, x):
    """High and low in turn, never quite the same."""
    high = index % 2 == 1
    y = -200 + 30 * math.sin(index * 1.7) + (125 if high else 0) + (40 if index % 10 == 5 else 0)
    return [round(x), round(y)]


def rows(table):
    return [row for path in sorted((DATA / f"{table}.rows").glob("*.json")) for row in json.loads(path.read_text())]


# Whoever has cleared as many as the parameter says finds one more.
STAGES = 1 + next(row["value"] for row in rows("game/gameParam") if row["type"] == "NORMAL_LOBBY_STAGE_COUNT")

# Those that stages open, by their numbers.
machines = {}
for row in rows("slot/machine/slotParam_001"):
    if row["basic"]["isEnterData"] and row["basic"]["stageNum"] > 0:
        other = machines.setdefault(row["basic"]["stageNum"], row)
        if other is not row:  # one of them would lose its missions
            sys.exit(f'{other["slotID"]} and {row["slotID"]} have the same stageNum')


def kind(number):
    # Where all spins are free; new players pay for theirs.
    return BONUS if number % 10 == 5 and number > 5 else NORMAL


def stages(count, x, first, signs=()):
    found = []
    for index in range(count):
        number = first + index
        found.append({"sym": kind(number), "pos": place(index, x)})
        x += 150 + 18 * math.sin(index * 2.3)
        if number in signs and number + 1 in signs:
            x += 90  # room for both, and for the players between them
    return found


def routes(found):
    """A bend in each way: its control points lie beside the straight line."""
    ways = []
    for index, (a, b) in enumerate(zip(found, found[1:])):
        (ax, ay), (bx, by) = a["pos"], b["pos"]
        bend = 14 if index % 2 else -14
        ways.append({"p": [(2 * ax + bx) // 3, (2 * ay + by) // 3 + bend, (ax + 2 * bx) // 3, (ay + 2 * by) // 3 + bend]})
    return ways


def area(map_id, found):
    return {"eventID_": map_id, "background_": "Sky", "foreground_": "Land", "bgm_": "BGM_LOBBY_HOME01",
            "stageData_": found, "routeData_": routes(found)}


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


# Machine, a symbol to collect, how many of them a spin shows, and how many lines a spin wins on. bench_Return
# tells the last one.
PLAYS = [("SLOT_FAFNIR_01", "CROWN", 0.86, 0.57), ("SLOT_ZIZORIV_01", "LANTERN", 2.0, 0.72),
         ("SLOT_ROREVIRIZE_01", "STAR", 2.0, 2.2), ("SLOT_TDRAGON_01", "BLOSSOM", 1.3, 0.56),
         ("SLOT_LEVIATHAN_01", "ANCHOR", 2.0, 0.72), ("SLOT_MFOUNTAIN_01", "KOI", 2.2, 0.63),
         ("SLOT_HSTRIKE_01", "MEAD", 2.4, 0.66), ("SLOT_LORDSUN_01", "SNAKE", 1.55, 0.49),
         ("SLOT_TNINJA_01", "GATE", 1.4, 0.64), ("SLOT_TPIRATES_01", "ANCHOR", 1.3, 0.46)]
SPIN, PAYOUT, FREE_SPIN, SYMBOL, LINE, BIG_WIN = 1, 2, 3, 5, 6, 7
LIMIT = 6


def fives(number):
    return 5 * round(number / 5)


# From which stage on a mission opens with how many millions. It follows what players own by then, so that their chips last
# for 150 to 300 spins wherever they are: bench_FirstHour tells. Only millions bring experience.
OPENING = [(1, 2), (8, 3), (11, 4), (16, 5), (19, 6), (22, 8), (29, 10), (37, 12), (47, 15), (61, 20), (81, 25), (131, 30)]


def usual_bet(number):
    return 1_000_000 * [millions for stage, millions in OPENING if stage <= number][-1]


def free_bet(number):
    """What costs nothing is played with a bet that players of that stage think about twice."""
    return 2 * usual_bet(number)


# ---- Bets
#
# A mission pays the same whatever the bet. So its bets begin at a tenth of the one that it opens with, and in stages that
# can be won again and again at that one, as where so many chips are to be won within some spins: lower bets could not. Some
# only count at the highest bet, which is the only one of their list.
#
# The quest's go up to three times the opening one: with ten times, half of those who always play the highest bet lost all
# their chips on the first day. Events open with the same bet for everybody, so theirs go further.

MISSION, LIMITED, EVENT, ENDLESS, HIGHEST = "MISSION", "LIMITED", "EVENT", "ENDLESS", "HIGHEST"
bet_lists = {}


def bet_list(opening, kind=MISSION):
    """The name of the list, which is written in the end."""
    million, rest = divmod(opening, 1_000_000)
    name = f"BET_{kind}_{opening // 1000}K" if rest else f"BET_{kind}_{million}M"
    lowest = opening // 10 if kind in (MISSION, EVENT) else opening
    highest = opening * (3 if kind in (MISSION, LIMITED) else 10)
    usual = {step * 10 ** zeros for step in (1, 2, 5) for zeros in range(13)}
    prices = sorted(price for price in usual | {lowest, opening} if lowest <= price)
    plain = [opening] if kind == HIGHEST else [price for price in prices if price <= highest]
    for_gems = [] if kind == HIGHEST else prices[len(plain):len(plain) + 2]
    bet_lists[name] = ([{"price": price, "higherMaxBet": False, "gemPerSpinOnHigherMaxBet": 0} for price in plain] +
                       [{"price": price, "higherMaxBet": True, "gemPerSpinOnHigherMaxBet": gems}
                        for gems, price in enumerate(for_gems, 1)])
    return name


WITHIN_SPINS = re.compile(r', "mission": {"type": %d, .*?"restrictions": \[{"type": %d,' % (PAYOUT, LIMIT))


def kind_of(row, usual):
    """What the mission asks for follows the bet that `row` has found."""
    if HIGHEST in row[1]:
        return HIGHEST
    if WITHIN_SPINS.match(row.string, row.end()):
        return LIMITED if usual == MISSION else ENDLESS
    return usual


def give_bets(path):
    """Stages that are written by hand name the bet that a mission opens with. An event's last one never ends."""
    text = path.read_text()
    is_event = path.name.startswith("event")
    last = json.loads(text)[-1]["stageID"] if is_event else ""
    parts = re.split(r'(?="stageID")', text)
    for index, part in enumerate(parts):
        usual = ENDLESS if part.startswith(f'"stageID": "{last}"') else EVENT if is_event else MISSION
        parts[index] = re.sub(
            r'"bet": "(\w*)", "defaultBet": (\d+), "isFree": (\w+)',
            lambda found: f'"bet": "{bet_list(int(found[2]), kind_of(found, usual))}", '
                          f'"defaultBet": {found[2]}, "isFree": {found[3]}', part)
    path.write_text("".join(parts))


def mission(number, turn, opening=None):
    return mission_at(PLAYS[(number + turn) % len(PLAYS)], (number + 3 * turn) % 6, number, opening)


def mission_at(play, kind, number, opening=None):
    slot, symbol, symbols_a_spin, lines_a_spin = play
    is_free = number % 10 == 5
    bet = free_bet(number) if is_free else opening or usual_bet(number)
    level = 1 + number // 20
    wanted = [
        {"type": SPIN, "threshold": 25 + 5 * min(level, 15), "restrictions": []},
        {"type": SYMBOL, "threshold": fives(60 * symbols_a_spin * (0.75 + 0.01 * min(level, 15))),
         "restrictions": [{"type": LIMIT, "param": 60}],
         "param": {"symbols": [symbol]}},
        {"type": PAYOUT, "threshold": bet * (40 + 5 * min(level, 15)), "restrictions": []},
        {"type": FREE_SPIN, "threshold": 1, "restrictions": []},  # which takes as long as the others
        {"type": LINE, "threshold": fives((30 + 5 * min(level, 15)) * lines_a_spin), "restrictions": []},
        {"type": BIG_WIN, "threshold": 2 + min(level // 3, 4), "restrictions": [], "param": {"winLevel": "BIG"}},
    ][kind]
    # What costs nothing has one sentence of its own, which speaks of chips.
    if is_free:
        wanted = {"type": PAYOUT, "threshold": 5 * bet, "restrictions": [{"type": LIMIT, "param": 20}]}
    return {"slotID": slot, "bet": bet_list(bet, HIGHEST if is_free else MISSION), "defaultBet": bet, "isFree": is_free,
            "mission": wanted}


# The stages whose first mission brings a card. Those that are written by hand name theirs themselves.
CARDS = {40: "cat", 50: "koala", 65: "cow", 80: "raccoon", 100: "tiger", 120: "lion"}


# What only counts at the highest bet, in free spins or in bonus games. The first has a list with one bet, which players of
# that stage can pay; a run of free spins and a bonus game bring about twelve times the bet.
MAX_BET, IN_FREE_SPINS, IN_BONUS_GAMES = 1, 2, 3
WITHOUT_BONUS_GAME = {"SLOT_ROREVIRIZE_01"}


def narrow_mission(number, turn):
    bet = usual_bet(number)
    level = min(1 + number // 20, 15)
    slot = PLAYS[(number + turn) % len(PLAYS)][0]
    only = 1 + number // 2 % 3
    if only == IN_BONUS_GAMES and slot in WITHOUT_BONUS_GAME:
        only = IN_FREE_SPINS
    spins = 40 + 5 * level if only == MAX_BET else 10 + level
    return {"slotID": slot, "bet": bet_list(bet, HIGHEST if only == MAX_BET else MISSION), "defaultBet": bet, "isFree": False,
            "mission": {"type": PAYOUT, "threshold": bet * spins, "restrictions": [{"type": only}]}}


# ---- Machines that came later
#
# Their missions stand beside those of the first ten, of which none may change: what players have begun is stored by stage
# and machine. A new machine needs only its record, and a row of icon/missionIconData for a symbol to collect there.

SOON, ROUND = (1, 3, 5), 8
# Places in the list of mission_at.
SPIN_KIND, SYMBOL_KIND, OTHER_KINDS = 0, 1, (2, 4, 3, 5)


def play_of(machine):
    """The same as a row of PLAYS, out of the machine's record."""
    reels, symbols = machine["reels"]["DEFAULT"], machine["symbols"]
    shape, hidden = reels["schema"], reels.get("invalidCells", [])
    kinds = {name: symbol["define"] for name, symbol in symbols["extend"].items()}
    columns = []  # by kind, the share of a column's cells
    for column in reels["rates"][machine["rates"][0]["val"]]["rates"]:
        whole = sum(cell["rate"] for cell in column["rates"])
        shares = dict.fromkeys(symbols["define"], 0)
        for cell in column["rates"]:
            shares[kinds[cell["val"]]] += cell["rate"] / whole
        columns.append(shares)

    sign = next((row for row in rows("icon/missionIconData")
                 if row["mission"] == "SYMBOL" and row.get("slot") == machine["slotID"]), None)
    symbol = sign and sign["symbolDefine"]
    cells = [sum(cell % shape["column"] == index and cell not in hidden for cell in range(shape["row"] * shape["column"]))
             for index in range(shape["column"])]
    symbols_a_spin = sum(count * column[symbol] for count, column in zip(cells, columns)) if symbol else 0

    lines_a_spin = 0
    for kind, pays in symbols["define"].items():
        if pays["payTable"]:
            same = [kind] + [wild for wild, other in symbols["define"].items() if kind in other.get("wild", [])]
            needed = min(map(int, pays["payTable"]))
            lines_a_spin += len(shape["paylines"]) * math.prod(sum(column[one] for one in same)
                                                               for column in columns[:needed])
    return machine["slotID"], symbol, symbols_a_spin, lines_a_spin


def later_missions():
    """One at most for each stage: where the machine opens, some soon after, and then in every eighth. The earlier record
    has the choice, so that a later one takes at most one mission from the others: that of the stage where it opens."""
    later = [machine for machine in rows("slot/machine/slotParam_001")
             if machine in machines.values() and machine["slotID"] not in {play[0] for play in PLAYS}]
    found = {}
    for place, machine in enumerate(later):
        opens, play = machine["basic"]["stageNum"], play_of(machine)
        kinds = [SPIN_KIND, *([SYMBOL_KIND] if play[1] else []), *OTHER_KINDS]
        count = 0
        for number in range(opens, STAGES + 1):
            if number != opens and number - opens not in SOON and number % ROUND != place % ROUND:
                continue
            if number not in found and (number == opens or number not in machines):
                found[number] = mission_at(play, kinds[count % len(kinds)], number)
            count += 1  # also where another machine has the stage, whose coming changes no other mission then
    return found


def add_later_missions(path):
    """To the stages that are written by hand."""
    text = path.read_text()
    for slot in {found["slotID"] for found in later.values()}:
        text = re.sub(r',\n +\{[^\n]*"slotID": "' + slot + r'"[^\n]*\}(?=,?\n)', "", text)
    for number in range(1, WRITTEN + 1):
        if number in later:
            text = re.sub(r'("stageID": "S%05d".*?)(\n +\]\})' % number,
                          lambda stage: stage[1] + ",\n     " + json.dumps(later[number]) + stage[2], text, count=1, flags=re.S)
    path.write_text(text)


def missions(number):
    found = [mission(number, turn) for turn in range(2 if number % 2 else 3)]
    if number % 2 and number % 10 != 5:
        found.append(narrow_mission(number, len(found)))
    if number in CARDS:
        found[0]["rewardCard"] = f"CARD_ID_{CARDS[number]}"
    if number in later:
        found.append(later[number])
    return found


def stage_record(number):
    # Whole millions: the window that pays them shows no parts of one.
    rewards = [{"id": "ITEM_FCHIP", "category": 1, "num": (80 + (number - WRITTEN) // 5) * 1_000_000}]
    if number % 3 == 0:
        rewards.append({"id": "ITEM_FGEM", "category": 6, "num": 3 if number % 20 else 10})
    return {"stageID": f"S{number:05}", "areaID": "NORMAL", "eventID": "", "title": "MSG_ID_GAME_STAGE_TITLE",
            "canReplay": False, "rewards": rewards,
            "missions": missions(number)}


def challenge(number):
    found = mission(400 + 7 * number, 0, 10_000_000)
    return found | {"bet": bet_list(found["defaultBet"], ENDLESS)}


# What challenges pay, in bets and in gems: a little more than they cost, see bench_Stages.
CHALLENGES = [(10, 3), (5, 2), (3, 1)]


def prize(number):
    bets, gems = CHALLENGES[number - 1]
    return bets * challenge(number)["defaultBet"], gems


def challenge_record(number):
    chips, gems = prize(number)
    return {"stageID": f"X{number:05}", "areaID": "EXP_0001", "eventID": "", "title": "MSG_ID_GAME_CHALLENGE_TITLE",
            "canReplay": True, "rewards": [{"id": "ITEM_FCHIP", "category": 1, "num": chips},
                                           {"id": "ITEM_FGEM", "category": 6, "num": gems}],
            "missions": [challenge(number)]}


# The stage of an event that shows what it pays, which is EVENT_BOUNS_STAGE_REWARD_ of game/gameParam.
WITH_BONUS = 6


def event_map(event):
    """One stage for each of the event's own. The last one can be won for ever, behind a boss; one shows its bonus."""
    own = json.loads((DATA / f"stage/stageData.rows/{event.lower().replace('_', '')}.json").read_text())
    found = stages(len(own), FIRST_X, 1)
    for stage, record in zip(found, own):
        stage |= {"sym": BATTLE, "stgID": record["stageID"]}
    found[WITH_BONUS - 1]["sym"] = BONUS_INFO
    found[-2]["sym"] = BOSS
    found[-1] |= {"sym": EXTRA, "msgID": "MSG_ID_GAME_MAP_ENDLESS"}
    return area(event, found)


later = later_missions()
own = stages(OWN_STAGES, FIRST_X, 1, signs=machines)
for number, machine in machines.items():
    if number <= OWN_STAGES:
        own[number - 1] |= {"sym": NEW, "icnName": machine["basic"]["sprite"], "msgID": machine["basic"]["titleMessageID"]}
write("lobbyMap/normal/normalAreaData.json", area("NORMAL", own))
write("lobbyMap/normal/additionalLobbyMap.json", area("ADDITIONAL", stages(BLOCK, 150, OWN_STAGES + 1)))
write("lobbyMap/normal/normalAreaNewSlotListData.json",
      [{"name": "NORMAL_AREA_NEW_SLOT_LIST", "stage": number - 1, "sprite": machine["basic"]["sprite"]}
       for number, machine in sorted(machines.items()) if number > OWN_STAGES])
challenges = [{"sym": CHALLENGE, "pos": [index * 260, -150 + 60 * (index % 2)], "msgID": "MSG_ID_GAME_CHALLENGE"}
              for index in range(len(CHALLENGES))]
write("lobby/map/normal/challengeMissionAreaData01.json", area("EXP_0001", challenges))
write("stage/stageData.rows/pattern.json", [stage_record(number) for number in range(WRITTEN + 1, STAGES + 1)])
write("stage/stageData.rows/challenge.json", [challenge_record(number) for number in range(1, len(CHALLENGES) + 1)])
write("game/gameParam.rows/challenge.json",
      [{"type": f"X{number:05}_REWARD_{kind}", "valueType": value_type, "value": value}
       for number in range(1, len(CHALLENGES) + 1)
       for kind, value_type, value in zip(("CHIPS", "GEMS"), ("LONG", "INT"), prize(number))])
for event in (row["eventID"] for row in rows("stageEvent/stageEventData")):
    write(f"lobby/map/{event}/areaData01.json", event_map(event))
add_later_missions(DATA / "stage/stageData.rows/normal.json")
for table in ("normal.json", "event*.json"):
    for path in sorted((DATA / "stage/stageData.rows").glob(table)):
        give_bets(path)
write("slot/bet/betPriceList.rows/missions.json",
      [{"name": name, "bets": bet_lists[name]} for name in sorted(bet_lists)])
