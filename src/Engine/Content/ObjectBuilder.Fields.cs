/*
 * Fills the fields of components, records and settings from attributes and child elements.
 * ReadRecord splits the work: attributes of records go through AssignField to TryRead, children
 * through ReadChildren to ReadElement, and these call each other again for nested lists and
 * records. References are resolved among the file's named objects, its named settings and the
 * loader's assets. Fields that the file mentions are remembered, and WireByName fills the
 * remaining references of a component by name, so it has to run after the component was read and
 * the objects have their names. Faults are reported and reading goes on.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Content;

/// <summary>Fields: plain values, records, lists, and references to objects and assets.</summary>
internal sealed partial class ObjectBuilder
{
    /// <summary>The fields of each class of components that take an object or an asset.</summary>
    private static readonly ConditionalWeakTable<Type, (FieldInfo Field, string Name, bool IsOptional)[]> References = [];

    /// <summary>
    /// References that the file has spoken about, even with "-" or with a value that failed.
    /// WireByName passes over them, so it neither overrides a deliberate none nor reports the same
    /// field twice.
    /// </summary>
    private readonly HashSet<(Component Owner, FieldInfo Field)> given = [];
    /// <summary>
    /// Names of settings whose element has had its turn. NamedSettings creates the assets
    /// beforehand, so their existence alone can't tell a first element from a duplicate.
    /// </summary>
    private readonly HashSet<string> named = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Built on first use from the whole file, which lets a reference point to settings that stand
    /// further down.
    /// </summary>
    private Dictionary<string, SettingsAsset>? namedSettings;

    /// <summary>Attributes are plain fields, child elements are records and lists.</summary>
    private void ReadRecord(object record, XElement element, SceneObject? own, params string[] except)
    {
        foreach (var attribute in StyleFirst(element).Where(a => !except.Contains(a.Name.LocalName)))
        {
            if (record is Component component)
            {
                Assign(component, attribute.Name.LocalName, attribute.Value, attribute);
            }
            else if (Parameter().IsMatch(attribute.Value))
            {
                Fault(attribute, ContentError.WrongValue, "Parameters reach objects and components, not what lies inside of a component's field.");
            }
            else
            {
                AssignField(record, attribute.Name.LocalName, attribute.Value, attribute, own);
            }
        }

        if (element.HasElements)
        {
            ReadChildren(record, element.Elements(), own);
        }
    }

    private void ReadChildren(object record, IEnumerable<XElement> children, SceneObject? own)
    {
        // Grouped by field because entries of a list may stand directly in the record: two of them
        // have to become one list of two, not two assignments of which the last wins.
        foreach (var group in children.GroupBy(child => FieldFor(record.GetType(), child)))
        {
            // Children that fit no field share the null key, and each is reported on its own.
            if (group.Key is not { } field)
            {
                group.ToList().ForEach(child => UnknownField(record.GetType(), child, child.Name.LocalName));
                continue;
            }

            MarkGiven(record, field);
            // An element called like the field describes the field itself, and the present value
            // goes along so that a record keeps what the element doesn't mention. Otherwise the
            // group holds entries of a list, either this field's own or one inside of the settings
            // that the field takes; then the settings are made around the entries.
            var named = group.FirstOrDefault(child => FindField(record.GetType(), child.Name.LocalName) == field);
            field.SetValue(record, named is not null ? ReadElement(field.FieldType, named, own, field.GetValue(record))
                : TypeForm.Of(field.FieldType).Item is { } item ? ReadList(field.FieldType, item, group, own)
                : MakeSettings(field.FieldType, group.First(), own, asset => ReadChildren(asset, group, own)));
        }
    }

    /// <summary>An element is a field by its name, or else an entry of the list that takes such entries, also of a list in settings of the record's own.</summary>
    private FieldInfo? FieldFor(Type record, XElement element)
    {
        var name = element.Name.LocalName;
        // The order settles conflicts: a field called like the element wins over a list that takes
        // such entries, and the record's own lists win over those in its settings.
        return FindField(record, name) ?? Array.Find(Cloner.StoredFields(record), Takes)
            ?? Array.Find(Cloner.StoredFields(record), f => f.FieldType.IsSubclassOf(typeof(SettingsAsset)) && Array.Exists(Cloner.StoredFields(f.FieldType), Takes));

        // Lists of references don't take part, so they need an element or attribute called like
        // the field.
        bool Takes(FieldInfo field) => TypeForm.Of(field.FieldType).Item is { } item && !IsReference(item) && loader.Types.KindsOf(item).ContainsKey(name);
    }

    /// <summary>
    /// In a list of references, an element called AllElement expands to the assets of a folder. Any
    /// other entry gets the class that its name stands for, or the list's own item type when the
    /// name is no known kind.
    /// </summary>
    private object ReadList(Type list, Type item, IEnumerable<XElement> entries, SceneObject? own) =>
        ValueReader.MakeList(list, item, entries.SelectMany(e => e.Name.LocalName == AllElement && IsReference(item)
            ? ReadAll(item, e, own)
            : [ReadElement(loader.Types.KindsOf(item).GetValueOrDefault(e.Name.LocalName, item), e, own)]).ToList());

    /// <summary>
    /// An asset that can't be read is reported by TryRead and skipped. The source gives the ids in
    /// alphabetical order, which becomes the order in the list.
    /// </summary>
    private IEnumerable<object?> ReadAll(Type item, XElement all, SceneObject? own)
    {
        foreach (var id in loader.Source.FilesIn((string?)all.Attribute("of") ?? ""))
        {
            if (TryRead(item, id, all, own, out var found))
            {
                yield return found;
            }
        }
    }

    /// <summary>
    /// The order of the checks matters: settings and drawings that are written out in place come
    /// before the branch that reads the element's text as a reference. The present value is
    /// returned when a reference or plain value can't be read, and filled further when the element
    /// is a record.
    /// </summary>
    private object? ReadElement(Type type, XElement element, SceneObject? own, object? present = null)
    {
        if (TypeForm.Of(type).Item is { } item)
        {
            foreach (var attribute in element.Attributes())
            {
                Fault(attribute, ContentError.UnknownField, $"'{element.Name}' is a list. Write '{attribute.Name}' into an entry: <{item.Name} {attribute.Name}=\"...\" />.");
            }

            return ReadList(type, item, element.Elements(), own);
        }

        // Written out in place means having children or attributes, or being a self-closed element
        // called like the class, which asks for settings with their defaults. An element with
        // nothing but text falls through to the reading of text below.
        if (type.IsSubclassOf(typeof(SettingsAsset)) && (element.HasElements || element.HasAttributes || element.IsEmpty && IsClass(element, type)))
        {
            // A name that only names the asset is held back, since ReadRecord would report it as
            // an unknown field.
            return MakeSettings(type, element, own, asset => ReadRecord(asset, element, own, HasName(element, type) ? ["name"] : []));
        }

        if (DrawingReader.Reads(type) && element.HasAttributes)
        {
            return new DrawingReader(loader, file).Read(type, element);
        }

        // A type with a text form can also be written with attributes, in which case it is read as
        // a record further down.
        if (IsReference(type) || TypeForm.Of(type).HasText && !element.HasAttributes)
        {
            return TryRead(type, element.Value.Trim(), element, own, out var value) ? value : present;
        }

        // An abstract class can't be created, so a single child names the class to use. With
        // several children or an unknown name, the fault below is reported.
        if (type.IsAbstract && element.Elements().ToList() is [var only] && loader.Types.KindsOf(type).TryGetValue(only.Name.LocalName, out var kind))
        {
            return ReadElement(kind, only, own);
        }

        if (type.IsAbstract)
        {
            Fault(element, ContentError.UnknownElement, $"'{element.Name}' is no {type.Name}.{Spelling.Hint(element.Name.LocalName, loader.Types.KindsOf(type).Keys)}");
            return present;
        }

        // Constructors that aren't public count too, so a class can keep its parameterless one to
        // itself.
        var record = present ?? Activator.CreateInstance(type, nonPublic: true)!;
        ReadRecord(record, element, own);
        return record;
    }

    /// <summary>Settings that stand in the file of their only user, or in one of their own.</summary>
    private SettingsAsset MakeSettings(Type type, XElement element, SceneObject? own, Action<SettingsAsset> read)
    {
        var name = HasName(element, type) ? (string?)element.Attribute("name") : null;
        // A named asset is taken from NamedSettings and filled in place, because references
        // elsewhere in the file may already hold it. A new object would leave them with one that
        // is never filled.
        var asset = name is not null ? NamedSettings[name] : SettingsAsset.CreateQuietly(type);
        // A second element of the same name yields the first one's asset, and its own content
        // isn't read.
        if (name is not null && !named.Add(name))
        {
            Fault(element, ContentError.DuplicateName, $"Other settings of this file are already called '{name}'.");
            return asset;
        }

        // An asset that stands in a list is written by the name of its class.
        asset.Name = name ?? (element != file.Root && IsClass(element, type) ? type.Name : own?.Name ?? file.Name);
        // Filled before the two callbacks, so that these see the file's values. What they throw
        // becomes a fault, and the asset is returned nonetheless.
        read(asset);
        try
        {
            asset.OnLoaded();
            asset.OnEnabled();
        }
        catch (Exception e)
        {
            Fault(element, ContentError.WrongValue, $"{type.Name} refuses its values: {e.Message}");
        }

        return asset;
    }

    /// <param name="besides">What a style leaves alone.</param>
    private void AssignField(object owner, string name, string text, XObject place, SceneObject? own, string[]? besides = null)
    {
        if (name == "style")
        {
            if (loader.Look.Style(text) is not { } style)
            {
                Fault(place, ContentError.MissingReference, $"There is no style '{text}'.");
                return;
            }

            // Style gives its own attributes first and those that it builds on last. Reversed, the
            // base is assigned first and the style's own value overwrites it.
            foreach (var part in style.Reverse().Where(part => besides?.Contains(part.Name.LocalName) != true))
            {
                AssignField(owner, part.Name.LocalName, part.Value, place, own);
            }
        }
        else if (FindField(owner.GetType(), name) is not { } field)
        {
            UnknownField(owner.GetType(), place, name);
        }
        else if (owner is Label && field.Name == "text" && text.StartsWith('@'))
        {
            WriteText((Label)owner, text[1..], place);
        }
        else
        {
            // A marked text field may carry its category: "items/sword" assigns "items" to the
            // category field and leaves "sword" for this one. A slash at the very start doesn't
            // count, since no category stands before it.
            if (field.FieldType == typeof(string) && text.IndexOf('/') is > 0 and var end && loader.Types.TextIdOf(owner.GetType(), field) is { CategoryField: not "" } mark)
            {
                AssignField(owner, mark.CategoryField, text[..end], place, own);
                text = text[(end + 1)..];
            }

            // Marked before the text is read, so that a failed value isn't quietly replaced by an
            // object found by name.
            MarkGiven(owner, field);
            if (owner is SwitchLayer or SwitchCase ? TryReadOfSwitch(field, text, place, own, out var value) : TryRead(field.FieldType, text, place, own, out value))
            {
                field.SetValue(owner, value);
                // Listeners get the text without its category, which went through an assignment of
                // its own.
                loader.ValueRead?.Invoke(new AuthoredValue(file, place, owner, field, text));
            }
        }
    }

    /// <summary>Has a text of the game put into the label, by a component beside it.</summary>
    private void WriteText(Label label, string id, XObject place)
    {
        if (loader.Types.TextWriter is not { } type)
        {
            Fault(place, ContentError.UnknownText, "Nothing puts the game's texts into labels.");
            return;
        }

        // A writer that the object already has is reused, so a second text for the label changes
        // that one instead of adding another.
        var writer = label.SceneObject.GetComponent(type);
        if (writer is null)
        {
            writer = (Component)Activator.CreateInstance(type, nonPublic: true)!;
            label.SceneObject.AttachQuietly(writer);
        }

        // Assigned like a field from the file, so faults point to the label's attribute and a
        // category can be split off there too.
        AssignField(writer, loader.Types.TextField, id, place, label.SceneObject);
    }

    /// <summary>
    /// Tries an event, a reference, a list of references, a class with a single field, and then a
    /// plain value. False means that the fault is already reported and the value must not be used,
    /// since it can hold an error message. Events and lists of references return true even if some
    /// entries failed; those are reported and left out.
    /// </summary>
    private bool TryRead(Type type, string text, XObject place, SceneObject? own, out object? value)
    {
        if (TypeForm.Of(type).IsEvent)
        {
            value = BindCalls(type, text, place, own);
            return true;
        }

        if (IsReference(type))
        {
            return TryResolve(type, text, place, own, out value);
        }

        if (TypeForm.Of(type).Item is { } item && IsReference(item))
        {
            var items = new List<object?>();
            foreach (var part in AuthoredValue.SaysNone(text) ? [] : text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (TryResolve(item, part, place, own, out var entry))
                {
                    items.Add(entry);
                }
            }

            value = ValueReader.MakeList(type, item, items);
            return true;
        }

        // A class without a text form but with exactly one stored field is written like that
        // field: the text is read one level down and the result is wrapped.
        if (!TypeForm.Of(type).HasText && Cloner.StoredFields(type) is [var only])
        {
            value = Activator.CreateInstance(type, nonPublic: true)!;
            if (!TryRead(only.FieldType, text, place, own, out var inner))
            {
                return false;
            }

            only.SetValue(value, inner);
            return true;
        }

        if (loader.Values.TryRead(type, text, out value))
        {
            return true;
        }

        // On failure the value reader puts its message where the value would be.
        Fault(place, ContentError.WrongValue, (string)value!);
        return false;
    }

    /// <summary>"#name" or "#name/inner" is an object of this file, "." the object itself, "-" none on purpose, also with the reason behind it, all else the id of an asset.</summary>
    private bool TryResolve(Type type, string text, XObject place, SceneObject? own, out object? value)
    {
        value = null;
        if (AuthoredValue.SaysNone(text))
        {
            return true;
        }

        if (text != "." && !text.StartsWith('#'))
        {
            // Told before loading, so missing assets are heard of as well.
            loader.Referred?.Invoke(file, text);
            value = loader.Load(text, type);
            if (value is null)
            {
                Fault(place, ContentError.MissingReference, $"There is no {type.Name} '{text}'.");
            }

            return value is not null;
        }

        // Settings win over an object of the same name, but only when their class fits; otherwise
        // the search goes on among the objects.
        if (type.IsAssignableTo(typeof(SettingsAsset)) && NamedSettings.TryGetValue(text.TrimStart('#'), out var settings) && settings.GetType().IsAssignableTo(type))
        {
            value = settings;
            return true;
        }

        // Split at the first slash only: "#panel/title/icon" looks up "panel" in the file and
        // leaves "title/icon" to Find.
        var path = text.TrimStart('#').Split('/', 2);
        var target = text == "." ? own : names.GetValueOrDefault(path[0]);
        // Refused before the target is used, since a shared name can't say which object is meant,
        // not even as the start of a path.
        if (text != "." && shared.Contains(path[0]))
        {
            Fault(place, ContentError.DuplicateName, $"Several objects of this file are called '{path[0]}'. Write the way from one whose name is its own: '#panel/{path[0]}'.");
            return false;
        }

        if (path.Length == 2 && target is not null)
        {
            target = target.Find(path[1]);
        }

        if (target is null)
        {
            // When the first name exists, the mistake lies further along, so the hint is for the
            // last part of the path; otherwise it is for the first.
            Fault(place, ContentError.MissingReference, $"There is no object '{text}' in this file.{Spelling.Hint(names.ContainsKey(path[0]) ? text.Split('/')[^1] : path[0], names.Keys)}");
            return false;
        }

        value = As(type, target);
        if (value is null)
        {
            Fault(place, ContentError.MissingReference, $"'{text}' has no {type.Name}.");
        }

        return value is not null;
    }

    /// <summary>The settings of this file that have a name, so that others of the file can share them. They are filled when their turn comes.</summary>
    private Dictionary<string, SettingsAsset> NamedSettings => namedSettings ??= file.Root.Descendants()
        .Select(e => (Element: e, Type: loader.Types.Find(e.Name.LocalName)))
        .Where(e => e.Type?.IsSubclassOf(typeof(SettingsAsset)) == true && HasName(e.Element, e.Type))
        .DistinctBy(static e => (string)e.Element.Attribute("name")!, StringComparer.OrdinalIgnoreCase)
        .ToDictionary(static e => (string)e.Element.Attribute("name")!, static e => SettingsAsset.CreateQuietly(e.Type!), StringComparer.OrdinalIgnoreCase);

    /// <summary>The element is called like the class, not like a field.</summary>
    private bool IsClass(XElement element, Type type) => loader.Types.Find(element.Name.LocalName) == type;

    /// <summary>
    /// When the class has a stored field called "name", the attribute is an ordinary value and
    /// doesn't name the asset.
    /// </summary>
    private static bool HasName(XElement element, Type type) => element.Attribute("name") is not null && FindField(type, "name") is null;

    /// <summary>
    /// A reference that isn't given takes the object that is called like the field. One that must be given looks first below the
    /// component's own object, also among what included templates brought: so a row finds its title though the screen has another.
    /// </summary>
    private void WireByName(Component component, XElement element)
    {
        foreach (var (field, name, isOptional) in References.GetValue(component.GetType(), FindReferences))
        {
            if (given.Contains((component, field)))
            {
                continue;
            }

            var isShared = shared.Contains(name);
            // The target stays set even when it lacks the wanted component, which the faults below
            // depend on.
            var value = names.TryGetValue(name, out var target) && !isShared ? As(field.FieldType, target) : null;
            // Looks below when the name is shared, or when a required reference found nothing
            // suitable or only an object outside of the component's own. If nothing below fits,
            // the find from the whole file still stands. An optional reference with an unshared
            // name makes do with the first lookup.
            if (isShared || !isOptional && (value is null || !target!.Transform.IsChildOf(component.Transform)))
            {
                value = FindBelow(component.Transform, name, field.FieldType) ?? value;
            }

            if (value is not null)
            {
                field.SetValue(component, value);
            }
            else if (!isOptional)
            {
                // Searched once more for the bare object, so that the message can tell a missing
                // object from one that lacks the component.
                target ??= (SceneObject?)FindBelow(component.Transform, name, typeof(SceneObject));
                Fault(element, ContentError.UnwiredReference, target is null
                    ? $"{component.GetType().Name}.{field.Name} refers to nothing. Call an object '{name}', name another by {name}=\"#...\", or write {name}=\"- why there is none\"."
                    : $"{component.GetType().Name}.{field.Name} wants a {field.FieldType.Name}, which '{name}' lacks.");
            }
        }
    }

    /// <summary>
    /// Runs through the cache in References, so the reflection isn't repeated for each component.
    /// It relies on the stored reference fields of a component carrying StoredAttribute.
    /// </summary>
    private static (FieldInfo Field, string Name, bool IsOptional)[] FindReferences(Type component) =>
        [.. Cloner.StoredFields(component).Where(static f => IsReference(f.FieldType))
            .Select(static f => (f, FieldCopier.PlainName(f.Name), f.GetCustomAttribute<StoredAttribute>()!.Optional))];

    /// <summary>The nearest one counts.</summary>
    private static object? FindBelow(Transform top, string name, Type type)
    {
        // Goes level by level, so a direct child wins over a deeper object, and among equals the
        // order of the children decides. The top itself isn't looked at. An object with the right
        // name but without the wanted component is passed over, and the search goes on.
        var level = top.Children;
        while (level.Count > 0)
        {
            foreach (var child in level)
            {
                if (child.SceneObject.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && As(type, child.SceneObject) is { } found)
                {
                    return found;
                }
            }

            level = [.. level.SelectMany(static child => child.Children)];
        }

        return null;
    }

    /// <summary>
    /// A name that fits no field is ignored here and marks nothing.
    /// </summary>
    private void MarkGiven(EngineObject owner, string attribute)
    {
        if (FindField(owner.GetType(), attribute) is { } field)
        {
            MarkGiven(owner, field);
        }
    }

    /// <summary>Only references of components are wired by their names.</summary>
    private void MarkGiven(object owner, FieldInfo field)
    {
        if (owner is Component component && IsReference(field.FieldType))
        {
            given.Add((component, field));
        }
    }

    private void UnknownField(Type type, XObject place, string name) =>
        Fault(place, ContentError.UnknownField, $"{type.Name} has no field '{name}'.{Spelling.Hint(name, Cloner.StoredFields(type).Select(static f => f.Name))}");

    /// <summary>
    /// A scene object is wanted as itself; any other type is looked for among its components.
    /// </summary>
    private static object? As(Type type, SceneObject target) => type == typeof(SceneObject) ? target : target.GetComponent(type);

    private static bool IsReference(Type type) => TypeForm.Of(type).IsReference;

    private static FieldInfo? FindField(Type type, string name) => Cloner.StoredField(type, name);
}
