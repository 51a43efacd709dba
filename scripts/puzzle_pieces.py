#!/usr/bin/env python3
"""Cuts the picture of a puzzle into its pieces.

    python3 scripts/puzzle_pieces.py server/assets/Harvest/2026/PuzzlePieceAtlas/Puzzle_owlAtlas.svg

The file holds the picture as a group with the id "art" in its <defs>, 448 wide and 560 high, and below it everything that
this script writes anew. The pieces are called after the file, Puzzle_owl_00 to Puzzle_owl_15, row by row.
"""
import re
import sys
from pathlib import Path

SIZE = 4
WIDTH, HEIGHT = 112, 140
MARGIN = 30  # room for the tabs around a piece
XLINK = 'xmlns:xlink="http://www.w3.org/1999/xlink"'
MARK = "<!-- The pieces, written by scripts/puzzle_pieces.py -->"


def side(x, y, along, out, length):
    """From a corner along a unit vector, with the tab towards another one. Points are (along, outwards)."""
    middle = length / 2
    points = [(0.27 * length, 0), (middle - 7.8, -5), (middle - 10.6, 5.6), (middle - 19, 14.6), (middle - 14.6, 25.2),
              (middle, 25.2), (middle + 14.6, 25.2), (middle + 19, 14.6), (middle + 10.6, 5.6), (middle + 7.8, -5),
              (0.73 * length, 0), (length, 0)]
    texts = [f"{x + along[0] * t + out[0] * o:.1f} {y + along[1] * t + out[1] * o:.1f}" for t, o in points]
    return "".join("C" + " ".join(texts[i:i + 3]) for i in range(0, len(texts), 3))


def outline(row, column):
    """Tabs point to the right and down, or to the left and up, in turn; neighbours share them."""
    x, y = column * WIDTH, row * HEIGHT
    sign = 1 if (row + column) % 2 == 0 else -1

    def edge(x, y, along, out, length, is_border):
        if is_border:
            return f"L{x + along[0] * length} {y + along[1] * length}"
        return side(x, y, along, out, length)
    return (f"M{x} {y}" + edge(x, y, (1, 0), (0, -sign), WIDTH, row == 0)
            + edge(x + WIDTH, y, (0, 1), (sign, 0), HEIGHT, column == SIZE - 1)
            + edge(x + WIDTH, y + HEIGHT, (-1, 0), (0, sign), WIDTH, row == SIZE - 1)
            + edge(x, y + HEIGHT, (0, -1), (-sign, 0), HEIGHT, column == 0) + "Z")


def cut(name):
    pieces = [divmod(i, SIZE) for i in range(SIZE * SIZE)]
    shapes = "".join(f'    <path id="p{i:02}" d="{outline(*piece)}"/>\n' for i, piece in enumerate(pieces))
    clips = "".join(f'    <clipPath id="c{i:02}"><use xlink:href="#p{i:02}"/></clipPath>\n' for i in range(len(pieces)))
    sprites = ""
    for i, (row, column) in enumerate(pieces):
        w, h = WIDTH + 2 * MARGIN, HEIGHT + 2 * MARGIN
        sprites += f"""  <svg id="{name}_{i:02}" x="{10 + column * (w + 10)}" y="{10 + row * (h + 10)}" width="{w}" height="{h}">
    <g transform="translate({MARGIN - column * WIDTH} {MARGIN - row * HEIGHT})"><g clip-path="url(#c{i:02})"><use xlink:href="#art"/><use xlink:href="#p{i:02}" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="5" transform="translate(1.5 1.5)"/></g><use xlink:href="#p{i:02}" fill="none" stroke="#140828" stroke-width="3"/></g>
  </svg>
"""
    return f"    {MARK}\n" + shapes + clips + "  </defs>\n" + sprites + "</svg>\n"


def picture_in(path):
    """All that stands before the pieces. A new file has none: they go to the end of its definitions."""
    text = path.read_text()
    end = text.find(MARK) if MARK in text else text.rfind("</defs>")
    if 'id="art"' not in text[:max(end, 0)]:
        sys.exit(f'{path} has no group "art" in its <defs>')
    text = text[:end].rstrip() + "\n"
    return text if XLINK in text else re.sub(r"<svg\b", f"<svg {XLINK}", text, count=1)


if __name__ == "__main__":
    for path in map(Path, sys.argv[1:]):
        path.write_text(picture_in(path) + cut(path.stem.removesuffix("Atlas")))
