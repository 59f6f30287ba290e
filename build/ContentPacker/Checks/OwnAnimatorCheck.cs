/*
 * Joins two views of a class: its source text, which shows what name it hands to which animator
 * field, and its components as the content made them, which show what animator sits in that field.
 * Name finds the hashes a file declares, Told the calls that use them, and both meet by the
 * identifier. A name is a fault only if animators were found and none of them has such a
 * parameter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// What a class tells the animator in one of its fields, that animator has to know in one template at least. That another one of the game knows the name, which is
/// all that <see cref="AnimatorNameCheck"/> asks, helps nobody there.
/// </summary>
internal sealed partial class OwnAnimatorCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var leftOut = AnimatorNameCheck.LeftOut();
        // A component is filed under its own class and under each base class, as a base class's
        // code speaks to its animators, too. The type is kept beside it because reflection doesn't
        // give a base class's private fields when asked through the derived type.
        var byClass = content.Components.Select(static made => made.Component).SelectMany(static made => ClassesOf(made.GetType()).Select(type => (type, made)))
            .ToLookup(static pair => pair.type.Name, static pair => pair);
        foreach (var (file, code) in content.ClientCode)
        {
            string owner = AnimatorNameCheck.ClassOf(file);
            if (!byClass.Contains(owner))
                continue;
            var names = Name().Matches(code).ToLookup(static name => name.Groups["id"].Value, static name => name.Groups["name"].Value);
            foreach (Match told in Told().Matches(code))
            {
                // Passed over are identifiers whose hash isn't declared in the same file, and
                // names left out for all classes or, as "Class.name", for this one.
                if (names[told.Groups["id"].Value].FirstOrDefault() is not { } name || leftOut.ContainsKey(name) || leftOut.ContainsKey($"{owner}.{name}"))
                    continue;
                // Fields that are empty, or whose animator has no controller, say nothing about
                // the name and drop out.
                var animators = byClass[owner].Select(one => AnimatorIn(one.type, one.made, told.Groups["field"].Value)).Where(static animator => animator?.Controller != null).ToList();
                // With no animator left there is nothing to judge by, so that is no fault.
                if (animators.Count > 0 && !animators.Exists(animator => animator!.Parameters.Any(parameter => parameter.Name == name)))
                    report(new ContentFault(file, code.AsSpan(0, told.Index).Count('\n') + 1, 1, ContentError.BrokenRule,
                        $"The animator in {told.Groups["field"].Value} doesn't know '{name}'.{Spelling.Hint(name, animators.SelectMany(static animator => animator!.Parameters).Select(static parameter => parameter.Name).Distinct())} If no template of the class is to, write '{owner}.{name}' and the reason in {AnimatorNameCheck.LeftOutFile}."));
            }
        }
    }

    private static IEnumerable<Type> ClassesOf(Type? type)
    {
        // Component itself is not returned, nor is anything above it.
        for (; type != null && type != typeof(Component); type = type.BaseType)
            yield return type;
    }

    /// <summary>
    /// Gives null if the class has no such field or it holds something other than an Animator.
    /// </summary>
    private static Animator? AnimatorIn(Type type, Component component, string field) =>
        type.GetField(field, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)?.GetValue(component) as Animator;

    [GeneratedRegex("""\b(?<id>\w+)\s*=\s*NameHash\.Of\("(?<name>[A-Za-z][\w.]*)"\)""")]
    private static partial Regex Name();

    /// <summary>
    /// In _animator.SetBool(_open, true) the field is _animator and the id _open. A call through
    /// another object, as other._animator.SetBool, is not matched, since that field belongs to a
    /// different class.
    /// </summary>
    [GeneratedRegex(@"(?<![\w.])(?<field>\w+)\.Set(?:Bool|Integer|Float|Trigger)(?:Safe|Wrapper)?\((?<id>\w+)\s*[,)]")]
    private static partial Regex Told();
}
