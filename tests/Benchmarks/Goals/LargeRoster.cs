using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// Two hundred officers, as many as there may be one day: their list opens and scrolls, and one after the other comes on the stage. What the
/// renderer takes for a picture is told apart, since a graphics card takes next to nothing.
/// </summary>
public sealed class LargeRoster : IGoals
{
    const int Officers = 200;
    const int Frames = 200;
    const int Pages = 60;
    const int FramesAPage = 6;
    const float Step = 36;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int count = extent.Of(Officers), frames = extent.Of(Frames), pages = extent.Of(Pages);
        using var game = extent.Play(isDrawn: true);
        game.Run(300);
        var officers = Generate(count);
        game.IsUnseen = true;
        yield return new($"Longest frame when {count} officers are listed for the first time", Open(SectionID.OfficerInventory, officers), "ms", 100);
        Open(SectionID.Starbase_Exterior, null);
        yield return new("... and again", Open(SectionID.OfficerInventory, officers), "ms", 100);

        var content = (RectTransform)Scenes.FindAll<ScrollView>().Single(static view => view.SceneObject.Name == "officers").SceneObject.Find("viewport/content")!.Transform;
        yield return new("Longest frame while the list scrolls", Scroll(), "ms", 33);
        game.IsUnseen = false;
        // The first picture of a list takes over all that has changed unseen.
        game.Run(30);
        yield return new("... with the renderer's work", Scroll(), "ms", 33);
        game.IsUnseen = true;
        yield return new("Longest frame when one of them is shown", Open(SectionID.OfficerShowcase, OfficerManager.Instance.GetOfficerSectionContext(false)), "ms", 100);
        yield return new($"... while the player pages through {pages}", Enumerable.Range(0, pages).Max(page =>
        {
            OfficerManager.Instance.GetOfficerSectionContext(false).CurrentIndex = page;
            return game.Run(FramesAPage).Max(static frame => frame.Processor);
        }), "ms", 33);

        double Open(SectionID section, object? argument)
        {
            Hub.SectionManager.TriggerSectionChange(section, argument);
            var longest = 0.0;
            game.RunUntil(() =>
            {
                longest = Math.Max(longest, game.Run(1)[0].Processor);
                return Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress;
            });
            return Math.Max(longest, game.Run(60).Max(static frame => frame.Processor));
        }

        double Scroll() => Enumerable.Range(0, frames).Max(frame =>
        {
            content.AnchoredPosition = new Vector2(0, frame * Step);
            return game.Run(1)[0].Processor;
        });
    }

    /// <summary>Of those that there are, again and again, on all levels and ranks.</summary>
    static List<InventoryItem> Generate(int count)
    {
        var service = OrvexApp.Service<OfficerService>();
        var known = service.GetOfficerItems(OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!);
        return Enumerable.Range(0, count).Select(number =>
        {
            var officer = service.CreateSyntheticOfficer(known[number % known.Count].RefId, 1 + number % 40, 1 + number % 5, DeployedFleetType.Player, 0)!;
            officer.Id = number + 1;
            return new InventoryItem(officer, isOwned: true);
        }).ToList();
    }
}
