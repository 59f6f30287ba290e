using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// A list of parts that no file gives to a component stays empty: the code fills it with what nobody ever sees. Some file has to name parts for
/// it, or say with "-" that there are none on purpose. Those marked optional find their parts by themselves. What is "-" in every file is seen
/// nowhere, so one of them says why: <c>glow="- the frame shines already"</c>.
/// </summary>
internal sealed class EmptySlotCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var named = content.Values.Select(static value => (value.Field.DeclaringType, value.Field.Name)).ToHashSet();
        var seen = new HashSet<(Type?, string)>();
        foreach (var (file, place, component) in content.Components.DistinctBy(static made => made.Component.GetType()))
        {
            foreach (var slot in SlotsOf(component.GetType()))
            {
                if (!named.Contains((slot.DeclaringType, slot.Name)) && seen.Add((slot.DeclaringType, slot.Name)))
                    report(ContentFault.At(file.Path, place, ContentError.BrokenRule,
                        $"No file names parts for '{slot.Name.TrimStart('_')}' of {slot.DeclaringType!.Name}. Name them, or write \"- why there are none\"."));
            }
        }

        // A class made of a generic one shares its fields.
        foreach (var slot in content.Values.Where(static value => value.Field.FieldType != typeof(string)).GroupBy(static value => (value.Field.Module, value.Field.MetadataToken)))
        {
            var (file, place, owner, field, _) = slot.First();
            string name = field.Name.TrimStart('_');
            if (slot.All(static value => value.Text.Trim() == "-"))
                report(ContentFault.At(file.Path, place, ContentError.BrokenRule,
                    $"Every file leaves '{name}' of {owner.GetType().Name} empty, so nobody ever sees what it would show. Name its part, or write the reason behind the dash: {name}=\"- a few words\"."));
        }
    }

    /// <summary>Lists of components and objects.</summary>
    private static IEnumerable<FieldInfo> SlotsOf(Type? type)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetCustomAttribute<StoredAttribute>() is { Optional: false } && ItemOf(field.FieldType) is { } item
                    && (item.IsAssignableTo(typeof(Component)) || item == typeof(SceneObject)))
                    yield return field;
            }
        }
    }

    private static Type? ItemOf(Type type) => type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
}
