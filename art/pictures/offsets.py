#!/usr/bin/python3
"""Where each picture of a party member stands on the actor's box: the `offsets` for the actors' scripts.

    art/pictures/offsets.py                     of every folder
    art/pictures/offsets.py party/tolan/dark    of those that are named
"""
import sys
sys.dont_write_bytecode = True
from looks import placed
from party_assets import LOOKS


def table(folder, look):
    lines = [f'-- {folder}', 'self.offsets = {']
    for name in look.all_names():
        _, (x, y) = placed(look, name)
        lines.append(f'    ["{name}"] = {{{x}, {y}}},')
    return '\n'.join(lines + ['}'])


if __name__ == '__main__':
    for folder in sys.argv[1:] or LOOKS:
        print(table(folder, LOOKS[folder]))
