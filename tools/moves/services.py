#!/usr/bin/env python3
"""Moves callers from X::Instance() to the pair of each service: FindQuests(), which may be none, and Quests().

    services.py [FOLDER...]     the sources below these folders; without one, all of the clone that it is called in

It can run again at any time: what is moved already has nothing left to move. Layout is clang-format's afterwards.
"""
import pathlib
import re
import subprocess
import sys

# The class, and what its pair is called: Hub() and FindHub().
SERVICES = {
    'ChatInterface': 'ChatWindow',
    'DataHelperComponent': 'DataHelper',
    'DialogueManager': 'Dialogues',
    'GameManager': 'ActionLevel',
    'HUD': 'ActionHud',
    'ICharacterHud': 'CharacterHud',
    'ICharacterSpeech': 'CharacterSpeech',
    'InputManagerComponent': 'WorldInput',
    'InventoryItemManager': 'InventoryItems',
    'LoadingScene': 'SceneLoader',
    'MainCurrencyContainer': 'MainCurrencies',
    'MapUIManager': 'MapUI',
    'MetaHud': 'BaseHud',
    'PlayerContextMenuContainer': 'PlayerContextMenu',
    'PlayerManager': 'PlayerDirectory',
    'QualityManager': 'Quality',
    'QuestManager': 'Quests',
    'RemoteSpriteManager': 'RemoteSprites',
    'RoomNetworkAsync': 'RoomNetwork',
    'SoundManager': 'GameSound',
    'TargetableManagerComponent': 'Targetables',
    'TaskManagerComponent': 'Tasks',
    'TrackingManager': 'Tracking',
    'TutorialManager': 'Tutorial',
    'UIManager': 'Hub',
    'Vitals': 'PlayerVitals',
}
ALWAYS_THERE = {'OfferPurchase': 'CurrentPurchase'}  # no Find…
STATIC = ['GameplayTags']                            # GameplayTags::RegisterTag(…)
BY_HAND = {'MetaDataManagerComponent': 'MetaData'}   # GetGlobalComponent<X>() where there is a pair

either = '|'.join(SERVICES)
STEPS = [
    (rf'\*Engine::Ref(?:<\w+>)?\((Game::)?({either})::Instance\(\)\)(?!->)', '{0}{1}()'),
    (rf'Engine::Ref(?:<\w+>)?\((Game::)?({either})::Instance\(\)\)->', '{0}{1}().'),
    (rf'(?<!\*)(Game::)?\b({either})::Instance\(\)->', '{0}{1}().'),
    (rf'\*(Game::)?({either})::Instance\(\)->', '*{0}{1}().'),
    (rf'\*(Game::)?({either})::Instance\(\)', '{0}{1}()'),
    (rf'(Game::)?\b({either})::(?:Instance|IsInstantiated)\(\)', '{0}Find{1}()'),
]


def moved(text):
    for pattern, form in STEPS:
        text = re.sub(pattern, lambda found: form.format(found[1] or '', SERVICES[found[2]]), text)
    for name, function in ALWAYS_THERE.items():
        text = re.sub(rf'\b{name}::Instance\(\)', f'{function}()', text)
    for name in STATIC:
        text = re.sub(rf'\b{name}::Instance\(\)\.', f'{name}::', text)
    for name, function in (SERVICES | BY_HAND).items():
        text = re.sub(rf'(Game::)?\bGlobalComponentsAccessor::GetGlobalComponent<(?:Game::)?{name}>\(\)',
                      lambda found: f'{found[1] or ""}Find{function}()', text)
    return text


def main():
    folders = [pathlib.Path(folder) for folder in sys.argv[1:]]
    top = pathlib.Path(subprocess.run(['git', 'rev-parse', '--show-toplevel'], capture_output=True, text=True,
                                      check=True).stdout.strip())
    folders = folders or [top / room for room in ('app', 'benchmarks', 'content', 'game', 'server', 'tests')]
    changed = []
    for folder in folders:
        for path in sorted(folder.rglob('*')):
            if path.suffix not in ('.h', '.cpp'):
                continue
            text = path.read_text()
            new = moved(text)
            if new != text:
                path.write_text(new)
                changed.append(path)
    if changed:
        subprocess.run(['clang-format-19', '-i', *changed], check=True)
    print(f'{len(changed)} files')


if __name__ == '__main__':
    main()
