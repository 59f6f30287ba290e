/*
 * Writes stored text values and references into the fields of a copied template by reflection.
 * RestoreModification takes the entries of a controller, lets the resettable components below
 * prepare, and hands the entries one by one to Apply. That maps the template's component to its
 * counterpart by their shared index, follows the property path with GetFieldInfo, and then sets
 * the converted value or resizes a list. BindPrefab has to come first, for without m_prefab no
 * counterpart can be found.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Vantro.Engine;

namespace Vantro.Client.Utils;

// How an instance gets what it has otherwise than its template.
public partial class NestedPrefabChild
{
    const string Size = ".size";

    /// <summary>The object that holds a field, the field, and which element of it is meant if it is a list.</summary>
    internal readonly record struct InstanceInfo(object Instance, FieldInfo FieldInfo, int ArrayIndex);

    /// <param name="isRootModification">They come from the controller on this object, not from the one above.</param>
    public void RestoreModification(PrefabModification[] modifications, bool isRootModification) => RestoreModification(modifications, null, isRootModification);

    /// <param name="siblings">What references may lead to; null for all that the controller has built.</param>
    public void RestoreModification(PrefabModification[] modifications, IReadOnlyList<NestedPrefabChild?>? siblings, bool isRootModification)
    {
        if (m_prefab == null)
        {
            Debug.LogErrorFormat("Nested prefab modification: Impossible to restore modification {0}, prefab reference in missing.", Name);
            return;
        }

        // The controller has to exist even when siblings are passed in; otherwise nothing is
        // applied.
        var controller = isRootModification ? LocalController : ParentController;
        if (controller == null)
        {
            Debug.LogErrorFormat("[NESTED PREFAB] Can not apply modification: Missing target controller on {0} for <b>{1}</b> modification type.",
                Name, isRootModification ? "Root" : "Child");
            return;
        }

        // Gathered once, so the same components hear both calls. The entries run in their stored
        // order: a list's size has to stand before the elements that need the new room.
        var resettables = GetComponentsInChildren<IResettableController>(includeInactive: true);
        resettables.ForEach(static resettable => resettable.WillResetController());
        foreach (var modification in modifications)
            Apply(modification, siblings ?? controller.ChildInstances);
        resettables.ForEach(static resettable => resettable.DidResetController());
    }

    /// <summary>Null for a way that leads nowhere. Only what content may author can be changed.</summary>
    internal static InstanceInfo? GetFieldInfo(Type type, string propertyPath, object? targetInstance)
    {
        // Takes one part per turn, or three for a list. "items.Array.data[3].speed" finds the
        // list, steps into element 3 and goes on with "speed" in the element's runtime type.
        // "items.Array.data[3]" stops at the list with index 3, and "items.Array.size" stops there
        // too, with index 0.
        var way = propertyPath.Split('.').AsSpan();
        while (targetInstance != null && FieldOf(type, way[0]) is { } field)
        {
            var isList = typeof(IList).IsAssignableFrom(field.FieldType);
            if (way.Length == 1 || isList && way.Length == 3)
                return new InstanceInfo(targetInstance, field, isList && way.Length == 3 ? IndexOf(way[2]) : 0);
            if (isList && (way.Length < 3 || !way[2].StartsWith("data", StringComparison.Ordinal)))
                return null;

            // This step can write as well as read: ElementOf puts a new element into an empty
            // place. A null that remains ends the loop, and with it the path.
            targetInstance = isList ? ElementOf(field.GetValue(targetInstance) as IList, IndexOf(way[2])) : field.GetValue(targetInstance);
            way = way[(isList ? 3 : 1)..];
            type = targetInstance?.GetType() ?? type;
        }

        return null;
    }

    /// <summary>
    /// Climbs from the derived type to its bases, because reflection doesn't return a base class's
    /// private fields when the derived type is asked. The first field of that name decides: without
    /// StoredAttribute the answer is null, and no further base is tried.
    /// </summary>
    static FieldInfo? FieldOf(Type? type, string name)
    {
        for (; type != null; type = type.BaseType)
            if (type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) is { } field)
                return field.IsDefined(typeof(StoredAttribute)) ? field : null;
        return null;
    }

    /// <summary>From "data[3]".</summary>
    static int IndexOf(string element) =>
        element.StartsWith("data[", StringComparison.Ordinal) && int.TryParse(element.AsSpan(5).TrimEnd(']'), CultureInfo.InvariantCulture, out var index) ? index : 0;

    /// <summary>An empty place is filled, so that the way can go on.</summary>
    static object? ElementOf(IList? list, int index) =>
        list == null || index < 0 || index >= list.Count ? null : list[index] ??= NewElement(ElementTypeOf(list.GetType()));

    static Type ElementTypeOf(Type list) => list.GetElementType() ?? list.GetGenericArguments()[0];

    /// <summary>
    /// A string has no parameterless constructor, and an engine object is a reference that stays
    /// empty, so both are kept from CreateInstance.
    /// </summary>
    static object? NewElement(Type type) => type == typeof(string) ? "" : typeof(EngineObject).IsAssignableFrom(type) ? null : Activator.CreateInstance(type);

    void Apply(PrefabModification modification, IReadOnlyList<NestedPrefabChild?> siblings)
    {
        // What the engine itself is made of keeps the template's values.
        if (modification.target == null || FindLocalComponent(modification.target) is not Behaviour counterpart || counterpart is Collider ||
            GetFieldInfo(counterpart.GetType(), modification.propertyPath, counterpart) is not { } place)
            return;

        // One bad entry is logged and the next still runs: "abc" for an int field raises a
        // FormatException that ends here, so DidResetController is still reached.
        try
        {
            var type = place.FieldInfo.FieldType;
            if (!typeof(IList).IsAssignableFrom(type))
            {
                if (TryCast(type, modification, siblings, out var value))
                    place.FieldInfo.SetValue(place.Instance, value);
            }
            else if (modification.propertyPath.EndsWith(Size, StringComparison.Ordinal))
            {
                Resize(place, int.Parse(modification.value, CultureInfo.InvariantCulture));
            }
            else if (place.FieldInfo.GetValue(place.Instance) is IList list && place.ArrayIndex >= 0 && place.ArrayIndex < list.Count &&
                TryCast(ElementTypeOf(type), modification, siblings, out var element))
            {
                list[place.ArrayIndex] = element;
            }
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or InvalidCastException or MissingMethodException)
        {
            Debug.LogError($"[NESTED PREFAB] Can not apply the modification: the instance data does not match the stored values.\n{place}\n{modification.value}\n{Name}\n{e}");
        }
    }

    /// <summary>Lists only grow; an array begins anew.</summary>
    static void Resize(InstanceInfo place, int size)
    {
        var type = place.FieldInfo.FieldType;
        var elementType = ElementTypeOf(type);
        if (type.IsArray)
        {
            // The new array holds default values, so the template's elements are gone and entries
            // for them have to follow.
            place.FieldInfo.SetValue(place.Instance, Array.CreateInstance(elementType, size));
            return;
        }

        var list = (IList?)place.FieldInfo.GetValue(place.Instance);
        if (list == null)
            place.FieldInfo.SetValue(place.Instance, list = (IList)Activator.CreateInstance(type)!);
        // With 2 elements and a size of 5, three new ones are added; with 5 and a size of 3,
        // nothing happens.
        while (list.Count < size)
            list.Add(NewElement(elementType));
    }

    /// <summary>False for types that have no text form.</summary>
    bool TryCast(Type type, PrefabModification modification, IReadOnlyList<NestedPrefabChild?> siblings, out object? value)
    {
        var text = modification.value;
        // Numbers are parsed with the invariant culture, so "0.5" reads the same whatever the
        // player's language. For a bool, text other than "1" is false. Enum.Parse takes a name or
        // a number.
        value = type == typeof(bool) ? text == "1"
            : type == typeof(float) ? float.Parse(text, CultureInfo.InvariantCulture)
            : type == typeof(int) ? int.Parse(text, CultureInfo.InvariantCulture)
            : type == typeof(string) ? text
            : type.IsEnum ? Enum.Parse(type, text)
            : null;
        if (value != null)
            return true;
        if (!typeof(EngineObject).IsAssignableFrom(type))
            return false;

        value = Reference(text, modification.objectReference, siblings);
        return true;
    }

    /// <summary>An asset as it is, or what a part of a template has become: with -1 in this instance, else in the sibling of that id.</summary>
    EngineObject? Reference(string text, EngineObject? reference, IReadOnlyList<NestedPrefabChild?> siblings)
    {
        if (text == "" || reference == null)
            return reference;

        var id = int.Parse(text, CultureInfo.InvariantCulture);
        // An id of 0 means that none was given, so no sibling is searched. An unknown id gives
        // null too, and as TryCast then still reports success, the field is emptied. Of two
        // siblings with one id, the first is taken.
        var owner = id == -1 ? this : id == 0 ? null : siblings.FirstOrDefault(sibling => sibling != null && sibling._serializedId == id);
        return owner == null ? null : owner.FindLocalComponent(reference);
    }
}
