#!/usr/bin/env python3
"""Moves callers of MetaDataManagerComponent to its parts: metadata_parts.py FOLDER...
MetaData().LoadTable(x) -> MetaData().Loot.LoadTable(x); MetaData().GetAvailableStores() -> GetAvailableStores()"""
import pathlib, re, sys
loot = ('LoadTable|LoadLootTable|DrawFromLootTables?|DrawFromLootTablesAsync|DrawFromGachaAsync|GetLoot|DrawOfferingObjective|'
        'IsMetaLootTable|GetMetaLootTables?|GenerateLootTable|GetLootTable|GetLootTableDrawCount|LoadLootTableSpawner|'
        'AllLootTablesSpawnersData|GetLootTableSpawner')
holder = r'\b(?:Game::)?(?:FindMetaData\(\)->|MetaData\(\)\.|metaData_?->|Data\(\)\.|data_?(?:\.|->)|metaData\.)'
available = r'GetAvailable(?:Recipes|Research|Weapons|Tools|Stores)\b'
def include(text, header):
    line = f'#include "{header}"\n'
    if line in text: return text
    lines = text.splitlines(keepends=True)
    quoted = [i for i, l in enumerate(lines) if l.startswith('#include "')]
    own = pathlib.Path(path).stem + '.h"'
    body = [i for i in quoted if own not in lines[i]] or quoted
    at = next((i for i in body if lines[i] > line), body[-1] + 1)
    lines.insert(at, line)
    return ''.join(lines)
for folder in sys.argv[1:]:
    for path in pathlib.Path(folder).rglob('*'):
        if path.suffix not in ('.h', '.cpp') or 'build' in path.parts: continue
        text = old = path.read_text()
        text = re.sub(rf'({holder})(?=({loot})\b[(\[;)])', r'\1Loot.', text)
        if text != old: text = include(text, 'game/items/loot/loot_tables.h')
        before = text
        text = re.sub(rf'{holder}(?={available})', lambda m: 'Game::' if 'Game::' in m.group() else '', text)
        if text != before: text = include(text, 'game/data/available_items.h')
        if text != old:
            path.write_text(text)
            print(path)
