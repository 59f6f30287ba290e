using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.Research;
using Vantro.Orvex.Slots;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Game.Tests.Client;

internal sealed partial class Newcomer
{
    /// <summary>Less than this isn't worth a click.</summary>
    private const int Handful = 40;

    public static int LevelOf(int module) => Service<StarbaseService>().GetCurrentLevel(module);

    public static bool HasResearched => Projects.Exists(static project => project.CurrentLevel > 0);

    private static IEnumerable<ModuleData> Modules => Service<StarbaseService>().AllModules!.Values;

    private static IEnumerable<ModuleData> Offers => Modules
        .Where(static module => module.CurrentStatus == BuildStatus.ReadyToBuild || module.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met)
        .OrderBy(static module => module.ModuleID != ModuleIDConsts.OperationsModuleId)
        .ThenBy(PriceOf);

    /// <summary>What would come next, if it could be had.</summary>
    private static string Wish => Offers.FirstOrDefault() is { } module ? $"the price of {NameOf(module)}" : "builders";

    private static double PriceOf(ModuleData module) => module.GetActionCost(ActionType.Upgrade)?.Sum(static price => price.Cost.Amount) ?? 0;

    private static string NameOf(ModuleData module) => $"{module.ConfigData.Name} {module.CurrentLevel + 1}";

    private static bool HasWorker(JobType type) => Hub.JobsManager.GetJobs(type, false).Count < SlotManager.Instance.GetWorkerSlotOfJobTypeCount(type, EntityType.Player);

    private static bool IsDone(ActionStatus status) => status is ActionStatus.InProgress_Free or ActionStatus.Complete;

    private string? OpenCrate()
    {
        if (Service<InventoryService>().GetInventory(InventoryId.Stacks)!.Items.Sum(static stack => stack.Count) == 0)
        {
            return null;
        }

        Open(SectionID.InventoryList);
        Press("use/button");
        Settle();
        GoTo(SectionID.Starbase_Exterior);
        return "opens a crate";
    }

    private string? Collect()
    {
        // The scarcest resource comes first.
        if (Modules.Where(static module => module.GetActionStatus(ActionType.Harvest) == ActionStatus.Ready && module.ResourceProducerJob!.Resource.Amount >= Handful)
            .MinBy(static module => Owned((int)module.ResourceProducerJob!.Resource.ID)) is not { } module)
        {
            return null;
        }

        Tap(module);
        return $"collects from the {module.ConfigData.Name}";
    }

    /// <summary>By a tap on the module: the last minutes cost nothing.</summary>
    private string? FinishModule()
    {
        if (Modules.FirstOrDefault(static module => IsDone(module.GetActionStatus(ActionType.Upgrade))) is not { } module)
        {
            return null;
        }

        var (words, level) = (NameOf(module), module.CurrentLevel);
        Tap(module);
        _bench.StepUntil(() => module.CurrentLevel > level);
        return $"has {words}";
    }

    private string? BuildModule()
    {
        if (!HasWorker(JobType.StarbaseConstruction) || Offers.FirstOrDefault(static module => module.CanAffordAllUpgradeCosts()) is not { } module)
        {
            return null;
        }

        return Build(module);
    }

    private string Build(ModuleData module)
    {
        Open(module);
        Press("orders/action");
        _bench.StepUntil(() => module.Job != null);
        _bench.Pass(1);
        var (words, level) = (NameOf(module), module.CurrentLevel);
        if (!IsDone(module.GetActionStatus(ActionType.Upgrade)))
        {
            return $"begins {words}";
        }

        Press("orders/instant");
        _bench.StepUntil(() => module.CurrentLevel > level);
        Settle();
        return $"builds {words}";
    }

    private string? Research()
    {
        if (LevelOf(ModuleIDConsts.ResearchModuleId) < 1 || Projects.Find(static project => IsDone(project.GetActionStatus(ActionType.Upgrade))
                || project.GetActionStatus(ActionType.Upgrade) == ActionStatus.Ready && HasWorker(JobType.Research)
                && project.GetActionCost(ActionType.Upgrade)!.All(static price => price.CanAfford)) is not { } project)
        {
            return null;
        }

        Open(Service<StarbaseService>().GetModuleData(ModuleIDConsts.ResearchModuleId)!);
        Press("panel/goTo");
        Settle();
        _bench.Click(Widget<ResearchLandingListItemWidget>(tree => tree.Context?.ResearchTreeSpec == project.Tree).SceneObject);
        _bench.StepUntil(static () => Place == SectionID.Research_TreeView);
        Settle();
        var cell = Widget<ResearchProjectWidget>(cell => cell.Context == project).SceneObject;
        var name = cell.GetComponentInChildren<Label>()!.Layout.Text;
        _bench.Click(cell);
        _bench.Pass(1);
        var level = project.CurrentLevel;
        if (!IsDone(project.GetActionStatus(ActionType.Upgrade)))
        {
            Press("box/next/orders/orders/action");
            _bench.StepUntil(() => project.GetActionJob(ActionType.Upgrade) != null);
            _bench.Pass(1);
        }

        var isDone = IsDone(project.GetActionStatus(ActionType.Upgrade));
        if (isDone)
        {
            Press("box/next/orders/orders/instant");
            _bench.StepUntil(() => project.CurrentLevel > level);
        }

        GoTo(SectionID.Starbase_Interior);
        return $"{(isDone ? "has researched" : "researches")} {name} {level + 1}";
    }

    /// <summary>All projects, the cheapest level first.</summary>
    private static List<ResearchProject> Projects
    {
        get
        {
            var projects = SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.Standard)
                .SelectMany(static tree => Hub.ResearchManager.GetOrCreateResearchTreeProjects(tree)!).OfType<ResearchProject>().ToList();
            projects.ForEach(Hub.ResearchManager.ResolveReferences);
            return [.. projects.OrderBy(static project => project.GetActionCost(ActionType.Upgrade)!.Sum(static price => price.Cost.Amount))];
        }
    }

    /// <summary>Opens a module's own screen. The first tap may only collect what the module has made.</summary>
    private void Open(ModuleData module)
    {
        GoTo(SectionID.Starbase_Interior);
        Try(static () => Place == SectionID.Starbase_ModuleDetails, () => Tap(module));
    }

    /// <summary>By the button at the edge of the screen.</summary>
    private void Open(SectionID place)
    {
        GoTo(SectionID.Starbase_Exterior);
        _bench.ClickPlace(place);
        Settle();
    }

    /// <summary>Taps the label of a module, and brings it into view before. One that is built for the first time has only an icon.</summary>
    private void Tap(ModuleData module)
    {
        GoTo(module.Section == StarbaseModuleSection.INTERIOR ? SectionID.Starbase_Interior : SectionID.Starbase_Exterior);
        Click((Scenes.FindAll<StationFloatyDetailsWidget>().FirstOrDefault(label => label.Context == module) ?? (Behaviour)IconOf(module.ModuleID)).SceneObject);
    }

    private ModuleIconWidget IconOf(int module) => Widget<ModuleIconWidget>(icon => icon.Context?.ModuleData.ModuleID == module);

    private void Click(SceneObject thing)
    {
        Reach(() => ((RectTransform)thing.Transform).ScreenRect.Center, () => PlayBench.TakesClicks(thing));
        _bench.Click(thing);
        Settle();
    }
}
