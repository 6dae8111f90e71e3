"""Where each picture of a party member stands on the actor's box, as tables for the actors' scripts.

    python3 offsets.py > ../offsets.lua
"""
from looks import placed
from party_assets import LOOKS


def table(folder, look):
    lines = []
    for name in look.all_names():
        _, (x, y) = placed(look, name)
        lines.append(f'        ["{name}"] = {{{x}, {y}}},')
    return f'    ["{folder}"] = {{\n' + '\n'.join(lines) + '\n    },'


if __name__ == '__main__':
    print('-- Drawn by art/pictures/offsets.py from the figures: the offsets of each actor, by its sprite folder.')
    print('return {\n' + '\n'.join(table(*item) for item in LOOKS.items()) + '\n}')
