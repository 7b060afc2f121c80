#!/usr/bin/env python3
"""Turns remote calls by name into calls of the method that Receive ties to the name. Run it in a clone's top folder.
Calls: view->Call("Name", target, ...) -> view->Call<&Class::Method>(target, ...); the same for TellCopies, TellOthers, Withdraw."""
import pathlib, re, sys
files = [p for p in pathlib.Path("game").rglob("*") if p.suffix in (".cpp", ".h")]
texts = {p: p.read_text() for p in files}
methods = {}
for path, text in texts.items():
    for cls, method, name in re.findall(r'Receive<&(\w+)::(\w+)>\(\s*"(\w+)"', text):
        if cls == "Self":
            cls = re.search(r"using Self = (\w+);", text)[1]
        entry = f"{cls}::{method}"
        if methods.setdefault(name, entry) != entry:
            sys.exit(f"{name}: {methods[name]} and {entry}")
for path, text in texts.items():
    def put(match):
        verb, name, rest = match[1], match[2], match[3]
        return f"{verb}<&{methods[name]}>(" + (")" if rest == ")" else "")
    new = re.sub(r'\b(Call|TellCopies|TellOthers|Withdraw)\(\s*"(\w+)"(\)|,\s*)', put, text)
    if new != text:
        path.write_text(new)
        print(path)
