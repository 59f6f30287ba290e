using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Game.Tests.Client;

internal sealed partial class Newcomer
{
    /// <summary>Seconds for a line.</summary>
    private const float Reading = 2.5f;

    /// <summary>One after the other. Then something is wrong.</summary>
    private const int MostMisses = 5;

    /// <summary>What officers learn from.</summary>
    private const int Lessons = 411;

    private const string Go = "notice/order/lead";

    /// <summary>Between two things that a mission asked for.</summary>
    public TimeSpan LongestWithoutMission { get; private set; }

    /// <summary>Which card the newcomer takes at a decision.</summary>
    public string Choice { get; set; } = "a";

    /// <summary>Whether fate does all but answer and give, and nobody needs time to read: a whole story passes in seconds.</summary>
    public bool OnlyAnswers { get; init; }

    /// <summary>When the newcomer last did something that was asked for.</summary>
    private double _served = Clock.Time;

    private int _misses;

    /// <summary>In the game's words.</summary>
    private string _goal = "";

    private static MissionsNotificationPopoutDataContext? Shown => Scenes.FindAll<MissionsNotificationPopoutWidget>().FirstOrDefault()?.Context;

    /// <summary>Does what the missions ask for, and what it takes for that; nothing else.</summary>
    public void Follow(Func<bool> isOver)
    {
        while (!isOver())
        {
            if (Listen())
            {
                // The thing that was asked for is under way.
                _served = Clock.Time;
                Wait(Reading);
                continue;
            }

            string? words = null;
            foreach (var mission in MissionManager.Instance.GetUnarchivedMissions().OrderBy(static mission => !mission.IsComplete).ThenBy(static mission => mission.Priority))
            {
                _goal = LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [mission.SpecId] }, false, false);
                words = Dare(() => mission.IsComplete ? BePaid(mission) : Do(mission, mission.ActiveObjective!));
                if (words != null)
                    break;
            }

            if (words != null)
                _served = Clock.Time;
            else if (Clock.Time - _served is var time && time > LongestWithoutMission.TotalSeconds)
                LongestWithoutMission = TimeSpan.FromSeconds(time);

            if ((words ?? (OnlyAnswers ? null : Dare(Prepare))) is { } done)
                Note($"{(words == null ? "(meanwhile)" : _goal),-26}{done}");
            else
                Idle("ships and builders");
            Wait(Thought);
        }
    }

    /// <summary>Tries something that may fail: others live here, too, things go, and somebody may begin to talk. Something else comes next, and this again later.</summary>
    private string? Dare(Func<string?> deed)
    {
        try
        {
            var words = deed();
            _misses = words == null ? _misses : 0;
            return words;
        }
        catch (Xunit.Sdk.XunitException miss) when (_misses++ < MostMisses && !miss.Message.StartsWith("The game reported", StringComparison.Ordinal))
        {
            Note($"{"",-26}misses something, in {Place}");
            GoTo(SectionID.Starbase_Exterior);
            return null;
        }
    }

    /// <summary>Listens to whoever talks, taps what is pointed at, and takes what is given, until nobody leads the newcomer any more.</summary>
    /// <returns>Whether there was anything.</returns>
    public bool Listen()
    {
        for (var steps = 0; steps < 100; steps++)
        {
            if (DialogueSystem.IsDialogueActive())
                Answer();
            else if (_bench.Texts.Contains("THANK YOU, VENN"))
                _bench.ClickText("THANK YOU, VENN");
            else if (_bench.Texts.Contains("Attacks by other commanders"))
                _bench.ClickText("OK");
            else if (MissionManager.Instance.MissionDialogueActive)
                _bench.Pass(0.5f);
            else if (Place is SectionID.RewardScreen or SectionID.SpecialRewardScreen && _bench.Shows("collect"))
                _bench.Click("collect");
            else if (_bench.Shows("box/input"))
                Sign();
            else if (Hub.TutorialManager?.TutorialTargetObject?.GetComponent<TutorialComponentBase>() is { } shown)
            {
                _bench.Click(shown.GetCenter());
                Note($"{"",-26}taps what he is shown: {shown.TutorialId}");
            }
            else if (!TutorialManager.IsBlockingInput)
                return steps > 0;
            _bench.Pass(1);
        }

        throw new Xunit.Sdk.XunitException("He is never left alone.");
    }

    private void Sign()
    {
        _bench.Type("Wren");
        _bench.Pass(0.2f);
        _bench.Click("box/confirm");
    }

    private void Answer()
    {
        if (CanClick("gift/action/give"))
            _bench.Click("gift/action/give");
        else if (CanClick($"cards/{Choice}/foot/choose"))
            _bench.Click($"cards/{Choice}/foot/choose");
        else if (CanClick("DefaultDialogueViewController/skip"))
        {
            _bench.Pass(OnlyAnswers ? 0 : Reading);
            _bench.Click("DefaultDialogueViewController/skip");
        }
        else if (CanClick("InventoryUsePopupViewController/dim"))
            _bench.Press(Key.Escape);
    }

    private string? BePaid(IMission mission)
    {
        if (!Lead(mission))
            return null;
        _bench.StepUntil(() => !MissionManager.Instance.IsMissionActive(mission.Id));
        Settle();
        return "is paid";
    }

    /// <summary>By the button of the notice, or by the list of missions when that is about another one.</summary>
    /// <returns>False when the mission has gone on meanwhile.</returns>
    private bool Lead(IMission mission)
    {
        var (step, isComplete) = (mission.ActiveObjective, mission.IsComplete);
        if (!CanClick("screen/enter") && !CanClick("controls/home") && !CanClick("screen/leave"))
            GoTo(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        Listen();
        if (mission.ActiveObjective != step || mission.IsComplete != isComplete)
            return false;
        if (Shown?.MissionData?.Id == mission.Id && CanClick(Go))
            _bench.Click(Go);
        else
        {
            Press("missions");
            _bench.Await(SectionID.Missions_AcceptedList);
            _bench.Click(Widget<MissionInfoWidget>(row => row.Context?.Id == mission.Id).SceneObject);
            _bench.Pass(1);
            _bench.Click("ways/action/go");
        }

        Settle();
        return true;
    }

    /// <summary>
    /// Leads to something that can be tapped in space, and presses what that offers. A star that is far away is shown among others first, and nobody enters one
    /// where no fleet has been: then the fleet goes there.
    /// </summary>
    private string? Send(FleetPlayerData? fleet, IMission mission, long star, long body, string button)
    {
        if (fleet == null)
            return null;
        Choose(fleet);
        if (!Lead(mission))
            return null;
        _bench.Pass(2);
        if (!GalaxyNode.Galaxy.GetGalaxyNodeWithId(star).Visited)
            return $"sends the {fleet.Hull!.Name} {Depart(fleet, star)}";
        if (Place == SectionID.Navigation_Galaxy)
        {
            if (!Order("orders/view", star))
                return null;
            Settle();
            _bench.Pass(2);
        }

        if (!Order(button, body))
            return null;
        if (_bench.Shows("answers/blue"))
            _bench.Click(Scenes.FindAll<GenericButtonWidget>().Last(static button => button.SceneObject.Name == "blue").SceneObject);
        _bench.Pass(2);
        return fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace ? null : $"sends the {fleet.Hull!.Name} there";
    }

    /// <summary>Taps something in space until it offers the button, and clicks on that.</summary>
    /// <returns>False when it isn't there any more, or offers something else by now.</returns>
    private bool Order(string button, long place)
    {
        for (var left = 6; left > 0 && !CanClick(button); left--)
        {
            Listen();
            if (POI.Get(place) is not { } poi)
                return false;
            Tap(poi);
            _bench.Pass(2);
        }

        if (!CanClick(button))
            return false;
        _bench.Click(button);
        _bench.Pass(1);
        return true;
    }

    private bool CanClick(string button) => _bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button));

    private string? Do(IMission mission, IMissionObjective step) => step.Type switch
    {
        not (ObjectiveType.DummyObjective or ObjectiveType.DilemmaObjective or ObjectiveType.DonateResources) when OnlyAnswers => LeaveToFate(mission),
        ObjectiveType.StarbaseModuleLevel => Raise(Service<StarbaseService>().GetModuleData((int)step.Attributes!.StarbaseModuleLevelAttribues.ModuleId)!),
        ObjectiveType.BuildFromBlueprint => step.Attributes!.BuildFromBlueprintAttribues.BlueprintId == LargeShipPlan ? BuildLargeShip() : BuildShip(),
        ObjectiveType.DefeatNpcGlobal or ObjectiveType.DefeatNpcInstantiated => Hunt(mission, step),
        ObjectiveType.ReturnFleetToStation => Return(mission),
        ObjectiveType.MineResources when step.Attributes!.MineResourcesAttribues is var wish => Send(FreeShip(isMiner: true), mission, wish.TargetSystem, wish.TargetNode, "mine"),
        ObjectiveType.PlanetDestination when step.Attributes!.PlanetDestinationAttributes is var place =>
            Send(FreeShip(isMiner: false) ?? FreeShip(isMiner: true), mission, place.TargetSystem, place.TargetPlanet, "missionGo"),
        ObjectiveType.DonateResources or ObjectiveType.DilemmaObjective => Speak(mission, step),
        ObjectiveType.AssignOfficerToDrydock => Seat(mission, step.Attributes!.AssignOfficerToDrydockAttributes.OfficerId),
        ObjectiveType.UpgradeShip => Promote(mission, step),
        ObjectiveType.OfficerLevelAndRank => Train(mission),
        ObjectiveType.MinigameStage => FightDuel(mission),
        _ => null
    };

    private string LeaveToFate(IMission mission)
    {
        _bench.Control($"mission {mission.Id}");
        return "leaves it to fate";
    }

    /// <summary>Does what comes before the goal.</summary>
    private string? Prepare() => FinishModule() ?? OpenCrate() ?? Collect() ?? Repair() ?? CallHome() ?? Mine();

    private string? Raise(ModuleData module)
    {
        if (module.Job != null)
            return IsDone(module.GetActionStatus(ActionType.Upgrade)) ? FinishModule() : Hurry(module);
        if (module.NextLevelData?.Requirements.FirstOrDefault(static need => need.TargetModuleData is { } wanted && wanted.CurrentLevel < need.Level) is { } missing)
            return Raise(missing.TargetModuleData!);
        return HasWorker(JobType.StarbaseConstruction) && module.CanAffordAllUpgradeCosts() ? Build(module) : null;
    }

    /// <summary>With the time that missions and crates have brought.</summary>
    private string? Hurry(ModuleData module)
    {
        if (module.Job!.RemainingTime.TotalSeconds < 2 * 60 || Service<InventoryService>().GetInventory(InventoryId.Consumables)!.Items.Count == 0)
            return null;
        Tap(module);
        _bench.Pass(1);
        var hasTime = _bench.Texts.Contains("USE");
        if (hasTime)
        {
            _bench.ClickText("USE");
            _bench.Pass(2);
        }

        Try(() => CanClick("screen/leave") || CanClick("screen/enter"), () =>
        {
            _bench.Press(Key.Escape);
            _bench.Pass(1);
        });
        return hasTime ? $"hurries {NameOf(module)}" : null;
    }

    private static FleetPlayerData? FreeShip(bool isMiner) =>
        Fleets.FirstOrDefault(fleet => fleet.HullType == HullType.Survey == isMiner && !fleet.IsDamaged && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace);

    private string? Return(IMission mission)
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.CurrentState is FleetState.IdleInSpace or FleetState.Mining) is not { } fleet)
            return null;
        Choose(fleet);
        if (!Lead(mission))
            return null;
        // Whether a fleet may be called from its work.
        if (_bench.Texts.Contains("CONFIRM"))
            _bench.ClickText("CONFIRM");
        _bench.StepUntil(() => fleet.IsRecalled || fleet.CurrentState == FleetState.Docked);
        return $"calls the {fleet.Hull!.Name} home";
    }

    /// <summary>Hunts where the ship is, if there is the right prey, or else where the button leads.</summary>
    private string? Hunt(IMission mission, IMissionObjective step)
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType != HullType.Survey && fleet.CurrentState is FleetState.Docked or FleetState.IdleInSpace) is not { } fleet)
            return null;
        if (fleet.IsDamaged)
            return fleet.CurrentState == FleetState.Docked ? Repair() : CallHome(fleet);

        var star = step.Attributes?.DefeatNpcInstantiatedAttribues?.TargetSystem ?? 0;
        if ((star == 0 || star == fleet.Address.System) && Fight(Math.Max(1, step.MarauderLevel)) is { } words)
            return words;
        if (star == fleet.Address.System)
            return null;
        if (step.Type == ObjectiveType.UpgradeShip)
            return $"sends the {fleet.Hull!.Name} {Visit(fleet, Neighbours.MaxBy(static star => star.Level)!)}, to hunt";

        GoTo(SectionID.Starbase_Exterior);
        Choose(fleet);
        if (!Lead(mission) || mission.ActiveObjective != step)
            return null;
        GoTo(SectionID.Navigation_Galaxy);
        if (star == 0 && !MissionManager.Instance.ShouldGotoGalaxy(step, out star))
            return null;
        return $"sends the {fleet.Hull!.Name} {Depart(fleet, star)}";
    }

    /// <summary>Ships grow by fights, and by what is built into them.</summary>
    private string? Promote(IMission mission, IMissionObjective step)
    {
        if ((Repair() ?? ImproveShip()) is { } better)
            return better;
        if (Fleets.FirstOrDefault(static fleet => fleet.HullType != HullType.Survey && fleet.CurrentState == FleetState.Docked && fleet.Ship!.Level == fleet.Ship.MaxLevel) is not { } fleet)
            return Fleets.Any(static fleet => fleet.HullType != HullType.Survey && fleet.Ship!.Level < fleet.Ship.MaxLevel) ? Hunt(mission, step) : null;
        Choose(fleet);
        Press("manage/main");
        Settle();
        Press("orders/upgrade");
        Settle();
        Press("panel/tierUp");
        _bench.Pass(1);
        Press("orders/action");
        _bench.Pass(1);
        if (_bench.Shows("answers/green"))
            _bench.Click("answers/green");
        Settle();
        GoTo(SectionID.Starbase_Exterior);
        return $"has the {fleet.Hull!.Name} rebuilt";
    }

    private string? Speak(IMission mission, IMissionObjective step)
    {
        if (step.TryGetTargetCost(out var cost) && !cost.CanAfford || !Lead(mission))
            return null;
        Listen();
        return "answers";
    }

    private string? Seat(IMission mission, long officer)
    {
        if (Fleets.FirstOrDefault(static fleet => fleet.CurrentState == FleetState.Docked) is not { } fleet)
            return Fleets.FirstOrDefault(static fleet => fleet.CurrentState == FleetState.IdleInSpace) is { } away ? CallHome(away) : null;
        Choose(fleet);
        if (!Lead(mission))
            return null;
        _bench.Click(Widget<OfficerAssignmentTileWidget>(tile => tile.Context?.Id == officer));
        _bench.Pass(1);
        _bench.Click("crew/left");
        _bench.Pass(1);
        _bench.Click("foot/confirm");
        Settle();
        return $"seats him in the {fleet.Hull!.Name}";
    }

    private string? FightDuel(IMission mission)
    {
        if (!Lead(mission))
            return null;
        _bench.Await(SectionID.MinigameStages);
        _bench.StepUntil(() => _bench.Texts.Contains("FIGHT"));
        _bench.Pass(1);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        while (DuelPlay.Duel.IsPlaying())
            _bench.Shoot();
        _bench.StepUntil(() => _bench.Shows("buttons/goOn") || _bench.Shows("buttons/exit"));
        _bench.Pass(2);
        _bench.Click(_bench.Shows("buttons/goOn") ? "buttons/goOn" : "buttons/exit");
        _bench.StepUntil(static () => Place != SectionID.Minigame && !SectionManager.IsChanging);
        GoTo(SectionID.Starbase_Exterior);
        return "fights a duel";
    }

    private string? Train(IMission mission)
    {
        if (Owned(Lessons) < 10 || !Lead(mission))
            return null;
        if (Place != SectionID.OfficerShowcase)
        {
            if (Scenes.FindAll<OfficerAssignmentTileWidget>().Where(static card => card.Context?.Level > 0).MaxBy(static card => card.Context!.Level) is not { } officer)
                return null;
            _bench.Click(officer.SceneObject);
            Settle();
        }

        if (!CanClick("steps/level/order"))
            return null;
        var lessons = Owned(Lessons);
        Press("steps/level/order");
        _bench.Pass(2);
        GoTo(SectionID.Starbase_Exterior);
        // The next level may ask for more than there is.
        return Owned(Lessons) < lessons ? "trains an officer" : null;
    }
}
