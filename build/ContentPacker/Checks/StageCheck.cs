using System;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A stage of the duel that the game doesn't load can't be played, and one without its guns fires shots that nobody sees.</summary>
internal sealed class StageCheck : IContentCheck
{
    private const string Stages = "resources/Minigames/Stages", Guns = "ProjectileWeaponSet";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var lists = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf("StageLoader").Attributes("stageSettings").Select(list => (file.Path, List: list))).ToList();
        var sets = content.Tree.Authored.SelectMany(static file => file.Root.Descendants("weaponSets").Select(set => (file.Path, Set: set))).ToList();
        foreach (var (path, list) in lists)
        {
            string[] loaded = list.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string stage in content.Tree.FilesIn(Stages).Except(loaded))
                report(ContentFault.At(path, list, ContentError.MissingReference, $"The stage {stage} isn't in this list, so nobody can play it."));
            foreach (var (scene, set) in sets.Where(set => set.Set.Elements(Guns).Count() != loaded.Length))
                report(ContentFault.At(scene, set, ContentError.BrokenRule,
                    $"There are guns for {set.Elements(Guns).Count()} stages, but {loaded.Length} stages in {Path.GetFileName(path)}. Each needs its {Guns}, in the same order."));
        }
    }
}
