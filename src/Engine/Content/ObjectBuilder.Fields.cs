using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>Fields: plain values, records, lists, and references to objects and assets.</summary>
internal sealed partial class ObjectBuilder
{
    private readonly HashSet<(object Owner, FieldInfo Field)> given = [];

    /// <summary>Attributes are plain fields, child elements are records and lists.</summary>
    private void ReadRecord(object record, XElement element, SceneObject? own, params string[] except)
    {
        foreach (var attribute in element.Attributes().Where(a => !except.Contains(a.Name.LocalName)).OrderBy(static a => a.Name != "style"))
        {
            if (record is Component component)
            {
                Assign(component, attribute.Name.LocalName, attribute.Value, attribute);
            }
            else
            {
                AssignField(record, attribute.Name.LocalName, attribute.Value, attribute, own);
            }
        }

        foreach (var child in element.Elements())
        {
            if (FindField(record.GetType(), child.Name.LocalName) is not { } field)
            {
                UnknownField(record.GetType(), child, child.Name.LocalName);
            }
            else
            {
                given.Add((record, field));
                field.SetValue(record, ReadElement(field.FieldType, child, own, field.GetValue(record)));
            }
        }
    }

    private object? ReadElement(Type type, XElement element, SceneObject? own, object? present = null)
    {
        if (ValueReader.ItemType(type) is { } item)
        {
            return ValueReader.MakeList(type, item, element.Elements().Select(e => ReadElement(item, e, own)).ToList());
        }

        if (IsReference(type) || ValueReader.HasTextForm(type) && !element.HasAttributes)
        {
            return TryRead(type, element.Value.Trim(), element, own, out var value) ? value : present;
        }

        var record = present ?? Activator.CreateInstance(type, nonPublic: true)!;
        ReadRecord(record, element, own);
        return record;
    }

    private void AssignField(object owner, string name, string text, XObject place, SceneObject? own)
    {
        if (name == "style")
        {
            if (loader.Look.Style(text) is not { } style)
            {
                Fault(place, ContentError.MissingReference, $"There is no style '{text}'.");
                return;
            }

            foreach (var part in style.Reverse())
            {
                AssignField(owner, part.Name.LocalName, part.Value, place, own);
            }
        }
        else if (FindField(owner.GetType(), name) is not { } field)
        {
            UnknownField(owner.GetType(), place, name);
        }
        else
        {
            given.Add((owner, field));
            if (TryRead(field.FieldType, text, place, own, out var value))
            {
                field.SetValue(owner, value);
                loader.ValueRead?.Invoke(new AuthoredValue(file, place, owner, field));
            }
        }
    }

    private bool TryRead(Type type, string text, XObject place, SceneObject? own, out object? value)
    {
        if (IsReference(type))
        {
            return TryResolve(type, text, place, own, out value);
        }

        if (ValueReader.ItemType(type) is { } item && IsReference(item))
        {
            var items = new List<object?>();
            foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(static p => p != "-"))
            {
                if (TryResolve(item, part, place, own, out var entry))
                {
                    items.Add(entry);
                }
            }

            value = ValueReader.MakeList(type, item, items);
            return true;
        }

        if (loader.Values.TryRead(type, text, out value))
        {
            return true;
        }

        Fault(place, ContentError.WrongValue, (string)value!);
        return false;
    }

    /// <summary>"#name" or "#name/inner" is an object of this file, "." the own one, "-" none on purpose, all else the id of an asset.</summary>
    private bool TryResolve(Type type, string text, XObject place, SceneObject? own, out object? value)
    {
        value = null;
        if (text == "-")
        {
            return true;
        }

        if (text != "." && !text.StartsWith('#'))
        {
            loader.Referred?.Invoke(file, text);
            value = loader.Load(text, type);
            if (value is null)
            {
                Fault(place, ContentError.MissingReference, $"There is no {type.Name} '{text}'.");
            }

            return value is not null;
        }

        var path = text.TrimStart('#').Split('/', 2);
        var target = text == "." ? own : names.GetValueOrDefault(path[0]);
        if (path.Length == 2 && target is not null)
        {
            target = target.Find(path[1]);
        }

        if (target is null)
        {
            Fault(place, ContentError.MissingReference, $"There is no object '{text}' in this file.{Nearest(path[0], names.Keys)}");
            return false;
        }

        value = As(type, target);
        if (value is null)
        {
            Fault(place, ContentError.MissingReference, $"'{text}' has no {type.Name}.");
        }

        return value is not null;
    }

    /// <summary>A reference that isn't given takes the object that is called like the field.</summary>
    private void WireByName(Component component, XElement element)
    {
        foreach (var field in Cloner.StoredFields(component.GetType()))
        {
            if (!IsReference(field.FieldType) || given.Contains((component, field)))
            {
                continue;
            }

            var name = PlainName(field.Name);
            if (names.TryGetValue(name, out var target) && As(field.FieldType, target) is { } value)
            {
                field.SetValue(component, value);
            }
            else if (!field.GetCustomAttribute<StoredAttribute>()!.Optional)
            {
                Fault(element, ContentError.UnwiredReference, target is null
                    ? $"{component.GetType().Name}.{field.Name} refers to nothing. Call an object '{name}', or write {field.Name}=\"-\"."
                    : $"{component.GetType().Name}.{field.Name} wants a {field.FieldType.Name}, which '{name}' lacks.");
            }
        }
    }

    private void MarkGiven(EngineObject owner, string attribute)
    {
        if (owner is Component && FindField(owner.GetType(), attribute) is { } field)
        {
            given.Add((owner, field));
        }
    }

    private void UnknownField(Type type, XObject place, string name) =>
        Fault(place, ContentError.UnknownField, $"{type.Name} has no field '{name}'.{Nearest(name, Cloner.StoredFields(type).Select(static f => f.Name))}");

    private static object? As(Type type, SceneObject target) => type == typeof(SceneObject) ? target : target.GetComponent(type);

    private static bool IsReference(Type type) => type.IsAssignableTo(typeof(EngineObject)) || type.IsInterface && ValueReader.ItemType(type) is null;

    /// <summary>A field by its own name, or by that name without the mark of private ones.</summary>
    private static FieldInfo? FindField(Type type, string name)
    {
        var fields = Cloner.StoredFields(type);
        return Array.FindLast(fields, f => f.Name == name) ?? Array.FindLast(fields, f => PlainName(f.Name) == name);
    }

    private static string PlainName(string field) => field.StartsWith("m_", StringComparison.Ordinal) ? field[2..] : field.TrimStart('_');
}
