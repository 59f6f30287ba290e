using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What an animator names must be there: states, objects, properties and operations. The game would skip it without a word.</summary>
internal sealed class AnimatorCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var seen = new HashSet<AnimatorController>();
        // Shared templates first, so that a fault is told where it was written and not where it is included.
        foreach (var file in content.Tree.Authored.OrderBy(file => !file.Id.StartsWith(AssetLibrary.SharedTemplates, StringComparison.Ordinal)))
        {
            if (file.Id == Look.Id || !content.Loader.IsTemplate(file) || content.Loader.LoadTemplate(file.Id) is not { } template)
                continue;
            foreach (var animator in template.GetComponentsInChildren<Animator>(includeInactive: true))
            {
                if (animator.Controller is not { } controller || !seen.Add(controller))
                    continue;
                Report(file, () => content.Values.FirstOrDefault(value => controller.Layers.Contains(value.Owner)).Place
                    ?? file.Root.Descendants(nameof(Animator)).FirstOrDefault(), animator, report);
            }
        }

        // A scene is no template, and of its objects only its own animators are left to look at.
        foreach (var (file, element, component) in content.Components)
        {
            if (file.Root.Name == AuthoredFile.SceneElement && component is Animator animator)
                Report(file, () => element, animator, report);
        }
    }

    private static void Report(AuthoredFile file, Func<XObject?> place, Animator animator, Action<ContentFault> report)
    {
        foreach (string fault in animator.FindFaults())
            report(ContentFault.At(file.Path, place(), ContentError.BrokenRule, $"The animator of '{animator.Name}': {fault}"));
    }
}
