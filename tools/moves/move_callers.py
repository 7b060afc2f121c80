#!/usr/bin/env python3
"""Moves the callers of a large class to its parts: what was `net->FetchNews()` becomes `net->News.FetchNews()`.

  move_callers.py TABLE.json [--clone FOLDER] [--jobs 3] [--rounds 12] [--all] [--only REGEX] [--dry]

It compiles the units that include one of the table's headers (or --all), reads where the compiler misses a member of
the old class, mends those places, adds the includes, and repeats until nothing changes. What it can't mend it prints.
The clone must have been configured (a build folder build/quick); nothing is linked or compiled to objects but the
precompiled headers. Run it again whenever new code has come. Files of --skip (a REGEX) stay as they are.

The table:
{
  "classes": ["NetManager"],                     the old class, and further ones whose members have moved
  "headers": ["game/network/net_manager.h"],     which callers include; older names too, with --all
  "parts": {                                     the member: its class and header (null: never add an include)
    "Seasons": {"class": "NetSeasons", "header": "game/network/seasons/net_seasons.h"}},
  "names": {"SetNickname": "Accounts",           names that are to be found by hand: "" leaves them where they are,
            "OldName": "Accounts.NewName"},      and this renames; any other is looked for in the parts' headers
  "texts": [["NetManager::Instance\\(\\)->", "Net()."]],     regular expressions, applied first, to all sources
  "files": "^(app|bench|content|game|...)/",    optional: only files like these are changed by "texts"
  "inside": "^game/profile/",                    optional: in files like these a bare name gets its part in front too
  "includes": {"GroupInfo": "game/..."}          where other names come from that a caller lacks after the move;
                                                 those of a class that one header defines are found without it
}
"""
import argparse
import collections
import concurrent.futures
import functools
import json
import os
import pathlib
import re
import shlex
import subprocess
import sys

arguments = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
arguments.add_argument('table')
arguments.add_argument('--clone', default='.')
arguments.add_argument('--jobs', type=int, default=3)
arguments.add_argument('--rounds', type=int, default=12)
arguments.add_argument('--all', action='store_true', help='compile all units')
arguments.add_argument('--only', default='', help='compile only units with such a name')
arguments.add_argument('--skip', default='^$', help='never change such files')
arguments.add_argument('--dry', action='store_true', help='say what the first round would change')
arguments.add_argument('--alone', nargs='?', const='too', choices=['too', 'only'],
                       help='compile each changed source alone, so that it includes what it uses: after the units, or only')
options = arguments.parse_args()

root = pathlib.Path(options.clone).resolve()
build = root / 'build' / 'quick'
table = json.loads(pathlib.Path(options.table).read_text())
classes, parts, names = set(table['classes']), table['parts'], table.get('names', {})


def run(*command, **more):
    return subprocess.run(command, cwd=root, capture_output=True, text=True, **more).stdout


def sources():
    return run('git', 'ls-files', '--cached', '--others', '--exclude-standard', '*.cpp', '*.h').split()


@functools.cache
def may_change(file):
    """Only the clone's own sources: errors may lie in headers of the system or of a package."""
    path = root / file
    return (not file.startswith(('..', 'build/')) and path.resolve().is_relative_to(root) and file in set(sources())
            and not re.search(options.skip, file))


# ---- Texts

def replace_texts():
    changed = []
    for file in sources():
        path = root / file
        if not path.exists() or not may_change(file) or not re.search(table.get('files', ''), file):
            continue
        text = new = path.read_text()
        for pattern, replacement in table.get('texts', []):
            new = re.sub(pattern, replacement, new)
        if new != text:
            changed.append(file)
            if not options.dry:
                path.write_text(new)
    return changed


# ---- Where names live

@functools.cache
def definitions():
    """The headers that define a class, enumeration or alias of that name."""
    found = collections.defaultdict(set)
    for file in sources():
        if file.endswith('.h') and (root / file).exists() and not file.startswith('tests/'):
            text = re.sub(r'//.*', '', (root / file).read_text())
            for name in re.findall(r'(?m)^(?:class|struct|union|enum(?: class)?) (\w+)[^;{]*\{', text):
                found[name].add(file)
            for name in re.findall(r'(?m)^GAME_ENUM\((\w+)', text):
                found[name].add(file)
            for name in re.findall(r'(?m)^using (\w+) =', text):
                found[name].add(file)
    return found


def header_of(name):
    for part in parts.values():
        if part['class'] == name:
            return part.get('header')
    if name in table.get('includes', {}):
        return table['includes'][name]
    headers = definitions().get(name, ())
    return next(iter(headers)) if len(headers) == 1 else None


@functools.cache
def members(header, class_name):
    """The names that the class declares, its bases in the same room not counted."""
    text = re.sub(r'//.*', '', (root / header).read_text())
    start = re.search(r'(?m)^(?:class|struct) ' + class_name + r'\b[^;{]*\{', text)
    if not start:
        return set()
    body = text[start.end():]
    end = re.search(r'(?m)^\};', body)
    body = body[:end.start()] if end else body
    private = re.search(r'(?m)^ private:', body)
    body = body[:private.start()] if private else body
    for inner, empty in ((r'\([^()]*\)', '@'), (r'\{[^{}]*\}', '#')):  # parameters, then bodies and nested classes
        while re.search(inner, body):
            body = re.sub(inner, empty, body)
    body = re.sub(r'(?m)@\s*:.*$', '@', body)  # what a constructor initialises
    found = set(re.findall(r'(\w+)\s*(?:@|;|=|#|,)', body)) | set(re.findall(r'(?:struct|class|enum|using) (\w+)', body))
    return found


@functools.cache
def home_of(name):
    """(part, new name); None when nobody knows."""
    if name in names:
        part, _, renamed = names[name].partition('.')
        return part, renamed or name
    homes = [part for part, where in parts.items()
             if where.get('header') and name in members(where['header'], where['class'])]
    return (homes[0], name) if len(homes) == 1 else None


# ---- Compiling

@functools.cache
def includes_of(file):
    """All headers that a source includes, as they are written."""
    found, waiting = set(), [file]
    while waiting:
        path = waiting.pop()
        try:
            text = (root / path).read_text()
        except OSError:
            continue
        for header in re.findall(r'(?m)^#include "([^"]+)"', text):
            if not (root / header).exists() and (root / 'tests' / header).exists():
                header = 'tests/' + header
            if header not in found:
                found.add(header)
                waiting.append(header)
    return found


def sources_of(unit):
    if '/units/' not in unit:
        return [os.path.relpath(unit, root)]
    directory = pathlib.Path(unit).parent
    written = re.findall(r'(?m)^#include "([^"]+)"', pathlib.Path(unit).read_text())
    return [os.path.relpath(os.path.normpath(directory / file), root) for file in written]


def units():
    commands = json.loads((build / 'compile_commands.json').read_text())
    wanted = []
    for command in commands:
        if 'cmake_pch' in command['file'] or not re.search(options.only, command['file']):
            continue
        files = sources_of(command['file'])
        concerned = any(set(table['headers']) & (includes_of(file) | {file}) for file in files)
        if options.all or concerned:
            wanted.append(command)
    return wanted


ERROR = re.compile(r'^(?P<file>[^:\n]+):(?P<line>\d+):(?P<column>\d+): (?:fatal )?error: (?P<text>.*)$', re.M)


def compile_unit(command):
    words = shlex.split(command['command'])
    words[-1] = command['file']
    del words[words.index('-o'):words.index('-o') + 2]
    words = [word for word in words if word not in ('-c', '-Werror')]
    words += ['-fsyntax-only', '-w', '-ferror-limit=0', '-fno-caret-diagnostics', '-fno-spell-checking',
              '-fno-color-diagnostics', '-ftemplate-backtrace-limit=1']
    result = subprocess.run(words, cwd=command['directory'], capture_output=True, text=True)
    errors = set()
    for match in ERROR.finditer(result.stderr):
        path = os.path.realpath(os.path.join(command['directory'], match['file']))
        file = os.path.relpath(path, root)
        if command.get('alone') and not MISSING.search(match['text']):  # a template lacks what this source must include
            file = os.path.relpath(command['file'], root)
        errors.add((file, int(match['line']), int(match['column']), match['text']))
    if result.returncode != 0 and not errors:
        errors.add((command['file'], 0, 0, result.stderr[-300:]))
    return errors


# ---- Mending

MISSING = re.compile(r"no (?:member|type|template) named '(?P<name>~?\w+)' in '(?:\w+::)*(?P<class>\w+)'")
HIDDEN = re.compile(r"'(?P<name>\w+)' is a (?:private|protected) member of '(?:\w+::)*(?P<class>\w+)'")
UNKNOWN = (re.compile(r"incomplete (?:\w+ )*type '(?:const )?(?:\w+::)*(\w+)(?: \*| &|')"),
           re.compile(r"(?:use of undeclared identifier|unknown type name) '(\w+)'"),
           re.compile(r"no (?:type|member|template) named '(\w+)' in namespace"),
           re.compile(r"no member named '(\w+)' in namespace"),
           re.compile(r"incomplete type '(?:const )?(?:\w+::)*(\w+)'"))


def mend_line(line, column, name):
    """The line with the part's name before the member, and the part; none where it isn't found."""
    home = home_of(name)
    if not home or not home[0]:
        return None
    part, renamed = home
    at = column - 1
    encoded = line.encode()
    if not re.match(rb'~?' + name.encode() + rb'\b', encoded[at:]):
        found = re.search(rb'\b' + name.encode() + rb'\b', encoded[at:]) or re.search(rb'\b' + name.encode() + rb'\b', encoded)
        if not found:
            return None
        at = found.start() + (at if re.search(rb'\b' + name.encode() + rb'\b', encoded[at:]) else 0)
    before, after = encoded[:at].decode(), encoded[at + len(name.encode()):].decode()
    qualifier = re.search(r'(\w+)(\s*::\s*(?:template\s+)?)$', before)
    if qualifier:
        before = before[:qualifier.start()] + parts[part]['class'] + qualifier[2]
    else:
        before += part + '.'
    return before + renamed + after, part


def add_include(text, header, file):
    include = f'#include "{header}"'
    if re.search('(?m)^' + re.escape(include) + '$', text) or header == file:
        return text
    lines = text.split('\n')
    own = file.removeprefix('tests/').rsplit('.', 1)[0] + '.h'
    last = last_group = None
    for number, line in enumerate(lines):
        if line.startswith('#include'):
            last = number
            if line.startswith('#include "') and line != f'#include "{own}"':
                last_group = number
        elif re.match(r'(namespace|class|struct|static|using|template)\b', line):
            break
    if last_group is not None:
        lines.insert(last_group + 1, include)
    elif last is not None:
        lines[last + 1:last + 1] = ['', include]
    else:
        pragma = next((number for number, line in enumerate(lines) if line.startswith('#pragma once')), -1)
        lines[pragma + 1:pragma + 1] = ['', include] if pragma >= 0 else [include, '']
    return '\n'.join(lines)


def mend(errors):
    """Mends what it can. Answers the changed files and the errors that it doesn't understand."""
    places, includes, others = collections.defaultdict(dict), collections.defaultdict(set), []
    for file, line, column, text in sorted(errors):
        missing = MISSING.search(text) or HIDDEN.search(text)
        if missing and missing['class'] in classes and home_of(missing['name']) and may_change(file):
            places[file][line, column] = missing['name']
            continue
        bare = re.search(r"undeclared identifier '(\w+)'", text)
        if bare and 'inside' in table and re.search(table['inside'], file) and home_of(bare[1]) and may_change(file):
            places[file][line, column] = bare[1]
            continue
        unknown = next((match[1] for match in (pattern.search(text) for pattern in UNKNOWN) if match), None)
        header = header_of(unknown) if unknown else None
        if header and may_change(file) and file != header and set(table['headers']) & includes_of(file):
            includes[file].add(header)
        else:
            others.append((file, line, column, text))
    changed = set()
    for file in set(places) | set(includes):
        path = root / file
        old = path.read_text()
        lines = old.split('\n')
        for (line, column), name in sorted(places[file].items(), reverse=True):
            mended = mend_line(lines[line - 1], column, name)
            if mended:
                lines[line - 1], part = mended
                if parts[part].get('header'):
                    includes[file].add(parts[part]['header'])
            else:
                others.append((file, line, column, f'{name} must be moved by hand'))
        text = '\n'.join(lines)
        for header in sorted(includes[file]):
            text = add_include(text, header, file)
        if text != old:
            changed.add(file)
            if options.dry:
                for before, after in zip(old.split('\n'), lines):
                    if before != after:
                        print(f'{file}: {after.strip()}')
            else:
                path.write_text(text)
    return changed, others


def mend_until_clean(waiting, changed):
    """Answers the errors that are left."""
    others, errors_of = [], {}
    for number in range(options.rounds):
        print(f'Round {number + 1}: {len(waiting)} units', flush=True)
        with concurrent.futures.ThreadPoolExecutor(options.jobs) as pool:
            for command, found in zip(waiting, pool.map(compile_unit, waiting)):
                errors_of[command['file']] = found
        errors = set().union(*errors_of.values())
        failed = [command for command in waiting if errors_of[command['file']]]
        mended, others = mend(errors)
        changed |= mended
        print(f'  {len(errors)} errors in {len(failed)} units, {len(mended)} files mended', flush=True)
        includes_of.cache_clear()
        waiting = [command for command in failed
                   if any(mended & (includes_of(file) | {file}) for file in sources_of(command['file']))]
        if not mended or options.dry:
            break
    return others


def alone(files):
    """A command for each of these sources."""
    return [dict(command, file=str(root / file), alone=True) for command in units()
            for file in sources_of(command['file']) if file in files]


def main():
    changed = set(replace_texts())
    print(f'{len(changed)} files have texts to replace', flush=True)
    ready = subprocess.run(['ninja', '-C', str(build), 'build.ninja'], capture_output=True, text=True)
    headers = [re.search(r' -o (\S+)', command['command'])[1]
               for command in json.loads((build / 'compile_commands.json').read_text()) if 'cmake_pch' in command['file']]
    ready = ready.returncode or subprocess.run(['ninja', '-C', str(build), *headers], stdout=subprocess.DEVNULL).returncode
    if ready:
        sys.exit('The precompiled headers do not compile.')
    others = mend_until_clean(units(), changed) if options.alone != 'only' else []
    if options.alone and not options.dry:
        others += mend_until_clean(alone(set(run('git', 'diff', '--name-only', 'HEAD').split())), changed)
    if changed and not options.dry:
        run('clang-format-19', '-i', *sorted(changed))
    print(f'{len(changed)} files changed; {len(others)} errors are left' + (':' if others else ''))
    for file, line, column, text in others[:200]:
        print(f'{file}:{line}:{column}: {text}')
    sys.exit(1 if others else 0)


main()
