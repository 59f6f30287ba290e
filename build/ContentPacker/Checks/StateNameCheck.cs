using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// What code tells an animator as a member of an enumeration, templates have to call by the same name: a number would mean another state once somebody has
/// put a member before it.
/// </summary>
internal sealed partial class StateNameCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var made = content.Components.GroupBy(static one => one.Component.GetType(), static one => one.Component).Where(static all => ClassesOf(all.Key).Any(AnimatorCalls.HasAnimator))
            .SelectMany(static all => ClassesOf(all.Key).SelectMany(type => all.Select(one => (type, one)))).ToLookup(static pair => pair.type, static pair => pair.one);
        var places = content.Values.Where(static value => value is { Owner: SwitchLayer, Field.Name: nameof(SwitchLayer.Parameter) }).DistinctBy(static value => value.Owner).ToDictionary(static value => value.Owner);
        var faults = new HashSet<(SwitchLayer, Type)>();
        foreach (var (type, field, parameter, states) in new AnimatorCalls(made.Select(static all => all.Key)).Told)
        {
            foreach (var layer in made[type].Select(one => (field.GetValue(one) as Animator)?.Controller).OfType<AnimatorController>().SelectMany(static controller => controller.Layers).OfType<SwitchLayer>())
            {
                if (layer.Parameter != parameter || layer.IsBool || AuthoredValue.SaysNone(layer.Enum) || content.Loader.Types.Enumerations(layer.Enum).Contains(states) || !faults.Add((layer, states)))
                    continue;
                report(ContentFault.At(places[layer].File.Path, places[layer].Place, ContentError.BrokenRule,
                    $"{type.Name} sets '{parameter}' from {content.Loader.Types.NameOf(states)}. Write Enum=\"{content.Loader.Types.NameOf(states)}\" behind it, and members as values."));
            }
        }
    }

    /// <summary>The lines that tell an animator an int.</summary>
    public static IEnumerable<string> StatesToldBy(string code) => Told().Matches(code).Select(static line => line.Value);

    private static IEnumerable<Type> ClassesOf(Type? type)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
            yield return type;
    }

    [GeneratedRegex(@"\.Set(?:Integer|Parameter)\w*\(.*")]
    private static partial Regex Told();
}
