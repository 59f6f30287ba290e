using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Orvex.AwayTeams;
using Do = Vantro.OrvexServer.Models.ActionType.Values;
using On = Vantro.OrvexServer.Models.Domain.Values;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Missions;

/// <summary>"Go": leads the player to where an objective is done.</summary>
public partial class MissionManager
{
    /// <summary>Seconds until another hostile takes the place of a destroyed one.</summary>
    const double Regrowth = 90;

    CachedService<ResourcesService> _resourcesServiceCache;

    /// <summary>The way that the player has asked for, while somebody still has to say what it is about.</summary>
    (IMission Caller, Action Lead)? _wayAfterTalk;

    /// <summary>Where the player has found nobody to fight, and until when the search goes elsewhere.</summary>
    (long System, double Until) _huntedOut;

    /// <summary>Where the chosen one is, or will be soon.</summary>
    static long SystemOfShip => Fleets.GetSelectedFleetData() is { IsDeployed: true } fleet && (fleet.ActiveCourse?.TargetNode?.Address ?? fleet.Address) is { System: > 0 } place
        ? place.System
        : Home.System;

    static NodeAddress Home => Services.GetRequiredService<StarbaseService>().GetStarbaseAddress();

    /// <returns>Whether it was done at once; false also where the way is all there is.</returns>
    bool RequestNonMissionDomainAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        if (target is not IMissionObjective objective)
            return false;

        if (target.Domain != Domain.Dialogues && FindWhoIsHeardFirst(objective) is { } caller)
        {
            // A lesson points at the way by itself. A single tap stands at its end.
            if (TutorialManager.IsTutorialCompleted() || objective.TutorialData?.ActionsFlow is not { Count: > 1 })
                _wayAfterTalk = (caller, GoOn);
            return false;
        }

        Pursue(objective);
        switch (target.Domain.Value, type.Value)
        {
            case (On.Poi, Do.Harvest or Do.Attack):
                GotoTargetInSystemOrGalaxy(objective, isGotoSystemAllowed: true);
                return true;
            case (On.Poi, Do.View):
                return ShowPlace(objective);
            case (On.Ship, Do.View or Do.Attack):
                GotoTargetInSystemOrGalaxy(objective, isGotoSystemAllowed: false);
                return false;
            case (On.Ship, Do.Recall):
                return RecallSelectedFleet(target);
            case (On.Modules, Do.View) or (On.Ship, Do.Purchase) when FinishedWorkFor(objective) is { } work:
                return Hub.JobsManager.RequestAction(work, InventoryForPopup.ActionOf(work), -1, ActionBehaviour.Collect, null);
            case (On.Ship, Do.Manage or Do.Upgrade or Do.Promote or Do.Purchase):
                return ShowShips(type);
            case (On.Shop, _):
                return ShowShop(type);
            case (On.Resources, Do.Purchase):
                return ShowSource(objective);
            case (On.Starbase, Do.Move):
                ShowHome();
                return true;
            case (On.Research, Do.Upgrade):
                return Open(SectionID.Research_LandingPage);
            case (On.Minigames, Do.Manage):
                return Open(SectionID.MinigameStages);
            case (On.Minigames, Do.View):
                MinigamesManager.Instance.LaunchFirstAvailableTutorialStage();
                return true;
            case (On.Alliances, _):
                ShowAlliance(type);
                return true;
            case (On.Modules, Do.View):
                if (!objective.TryGetActionTargetId(out var module))
                    return Open(SectionID.Starbase_Interior);
                StarbaseSectionChanger.RequestSectionChangeToModule((int)module, false);
                return true;
            case (On.Dialogues, Do.View):
                // The question is next, and comes where people talk.
                LeaveLists();
                return false;
            case (On.Dialogues, _):
                return RequestDialoguesAction(objective.ObjectiveStart, type, behaviourMask);
            case (On.Awayteams, _):
                return AwayTeamsManager.Instance.RequestAction(target, type, index, behaviourMask, null);
            case (On.Officers, _) when TutorialManager.Initialized && TutorialManager.Instance.IsOnItsWayToParts(objective):
                return ShowShips(ActionType.Manage);
            case (On.Officers, _):
                return ShowOfficer(objective, type, index, costs, behaviourMask);
            default:
                return false;
        }

        void GoOn()
        {
            // It may be done by then.
            if (objective.State != ObjectiveState.Complete && Active.Any(mission => mission.ActiveObjective?.Id == objective.Id))
                RequestAction(target, type, index, costs, behaviourMask, null);
        }
    }

    /// <summary>On the page of missions nobody may talk, nor on the way. Whoever still has to say what it is about does so before the player goes there, unless a fight would keep them waiting.</summary>
    IMission? FindWhoIsHeardFirst(IMissionObjective step)
    {
        if (!SectionID.Missions_AcceptedList.IsCurrent || Homecoming.IsSettlingIn || Active.FirstOrDefault(mission => mission.ActiveObjective?.Id == step.Id) is not { } caller
            || !_waiting.Exists(words => words.Mission?.SpecId == caller.SpecId) || IsFightInSight(PlaceToTalk))
            return null;
        // Without the turn, another mission could begin on the way back.
        MakeGoal(step);
        return GoWherePeopleTalk() ? caller : null;
    }

    /// <summary>Leads to the very place, to hostiles of the right level nearby, to the nearest star that has some, or else home.</summary>
    public void GotoTargetInSystemOrGalaxy(IMissionObjective target, bool isGotoSystemAllowed)
    {
        if (target.Attributes?.MineResourcesAttribues is { TargetSystem: > 0, TargetNode: > 0 } mine)
        {
            ShowMine(target, mine.TargetSystem, mine.TargetNode);
            return;
        }

        // Any freight will do, and there is some around every station.
        if (target.TargetAction?.ActionType == ActionType.Harvest)
        {
            ShowMineAtHome(target);
            return;
        }

        // While the right fight is on, another one would only be dangerous.
        if (target.Type == ObjectiveType.DefeatNpcInstantiated && target.TryGetTargetAddress(out var place)
            && Fleets.GetAllPlayerFleets().Find(fleet => fleet.CurrentState == FleetState.Battling && fleet.Address.System == place.System) is { } fighter)
        {
            Show(place, null);
            Fleets.TrackFleet(fighter.ID, false);
            return;
        }

        ChooseFleet(isMiner: false);
        if (target.TryGetTargetAddress(out var address) && address.System >= 1 && target.TryGetTargetPosition(NodeDepth.SolarSystem, out var position))
        {
            // Nobody attacks from one star to another: the ship flies there first.
            if (target.Type == ObjectiveType.DefeatNpcInstantiated && SystemOfShip != address.System)
            {
                ShowStar(address.System);
                return;
            }

            Show(address, position);
            Fleets.TrackMarauder(address, true, target.MarauderLevel, () => LookElsewhere(target, address.System), FinderOf(target));
        }
        else if (IsHuntOfFaction(target, out var theirs))
            ShowStar(theirs);
        else if (isGotoSystemAllowed && ShouldGotoSystem(target, out var system))
        {
            // The ship may still be on its way to a star where nobody has been before.
            if (World.GetGalaxyNode(system).IsViewable)
                Fleets.OnViewMarauderLocationInSpace(new NodeAddress(system), target.MarauderLevel, false, () => LookElsewhere(target, system));
            else
                ShowStar(system);
        }
        else if (ShouldGotoGalaxy(target, out var star))
            ShowPrey(target, star);
        else
            Show(new NodeAddress(Home.System), Services.GetRequiredService<StarbaseService>().GetStarbaseCoordinates());
    }

    /// <summary>The hostiles of the system where the player is will do.</summary>
    public bool ShouldGotoSystem(IMissionObjective target, out long systemID)
    {
        systemID = SystemOfShip;
        return systemID > 0 && !SectionID.Navigation_Galaxy.IsCurrent
            && (systemID != HuntedOut || Deployments.GetMarauder(target.MarauderLevel, -1) != null) && HasPrey(systemID, target);
    }

    /// <summary>Hostiles that may be anywhere are looked for where the ship is that is to fight them, and then around it.</summary>
    public bool ShouldGotoGalaxy(IMissionObjective target, out long galaxyId)
    {
        galaxyId = -1;
        if (target.Type != ObjectiveType.DefeatNpcGlobal || World.Galaxy is not { } galaxy)
            return false;
        if (SystemOfShip == HuntedOut || !HasPrey(SystemOfShip, target))
            return galaxy.TryFindNearestNodeOfLevel(SystemOfShip, Math.Max(target.MarauderLevel, 1), out galaxyId, HuntedOut, Fleets.MaxWarpDistance);
        galaxyId = SystemOfShip;
        return SectionID.Navigation_Galaxy.IsCurrent;
    }

    /// <summary>Around a star lurk hostiles of its level and of those next to it.</summary>
    static bool HasPrey(long system, IMissionObjective target) => World.Galaxy is { } galaxy && galaxy.TryGetGalaxyNodeLevelWithId(system, out var level)
        && level >= Math.Max(target.MarauderLevel - 1, 1) && level <= target.MarauderLevel + 1;

    /// <summary>Shows who lurks in a system where the player has ships, and otherwise its star.</summary>
    void ShowPrey(IMissionObjective target, long system)
    {
        if (!World.GetGalaxyNode(system).IsViewable || SystemOfShip != system)
        {
            ShowStar(system);
            return;
        }

        var address = new NodeAddress(system);
        NavigationSectionManager.ChangeNavigationSection(address, Vector3.Zero, zoomUsingRatio: false, showSystemInfo: false, null);
        Fleets.TrackMarauder(address, true, target.MarauderLevel, () => LookElsewhere(target, system));
    }

    long HuntedOut => Clock.Time < _huntedOut.Until ? _huntedOut.System : -1;

    /// <summary>Leads to the next star, when others were faster or the player has beaten them all. Hostiles come back later.</summary>
    void LookElsewhere(IMissionObjective target, long system)
    {
        _huntedOut = (system, Clock.Time + Regrowth);
        var hasMore = ShouldGotoGalaxy(target, out var star);
        if (hasMore)
            ShowStar(star);
        TellThere(hasMore ? "hunt_elsewhere" : "hunt_later").RunApart();
    }

    /// <summary>Words go with the section in which they were said.</summary>
    internal static IEnumerator TellThere(string text)
    {
        while (Sections.IsSectionChangeInProgress)
            yield return null;
        Popups.ShowTransientBox(text, MissionsLocaleSettings.MissionsStaticCategory);
    }

    /// <summary>
    /// Whoever can't dig isn't sent to a mine, nor is whoever can do nothing else sent into a fight, nor a wreck anywhere, while the right ship is free. Nobody is called away
    /// from an armada.
    /// </summary>
    static void ChooseFleet(bool isMiner)
    {
        var fleets = Fleets;
        var selected = fleets.GetSelectedFleetData();
        var isGathered = selected?.ArmadaAttack != null;
        if (IsRight(selected) && !isGathered && (selected!.CurrentState & FleetState.CannotLaunch) == 0)
            return;

        var free = fleets.GetAllPlayerFleets().FindAll(IsFree);
        if ((free.Find(IsRight) ?? (isGathered ? free.FirstOrDefault() : null)) is { } other)
            fleets.SelectPlayerFleet(other);

        bool IsRight(FleetPlayerData? fleet) => fleet is { HasShip: true } && fleet.HullType == HullType.Survey == isMiner;
    }

    /// <summary>Any will do, so none is called away from its work while another one rests. One that has arrived comes before one that is still in warp, and that one needs no help.</summary>
    static void ChooseFleetFor(long system)
    {
        const int Busy = 4;
        var selected = Fleets.GetSelectedFleetData();
        if (Fleets.GetAllPlayerFleets().MinBy(fleet => (Detour(fleet), fleet != selected)) is { } best && best != selected && Detour(best) < Busy)
            Fleets.SelectPlayerFleet(best);

        int Detour(FleetPlayerData fleet)
        {
            // Whoever flies there to mine or to fight comes for that.
            var isOnItsWay = fleet.ActiveCourse is { IsRecallCourse: false, TargetAction: TargetAction.Null } course && course.TargetNode?.Address.System == system;
            return isOnItsWay && fleet.CurrentState == FleetState.Impulsing ? 0
                : IsFree(fleet) && fleet.CurrentState == FleetState.IdleInSpace && fleet.Address.System == system ? 1
                : isOnItsWay ? 2
                : IsFree(fleet) ? 3
                : Busy;
        }
    }

    static bool IsFree(FleetPlayerData? fleet) => fleet is { HasShip: true, CurrentState: FleetState.Docked or FleetState.IdleInSpace, ArmadaAttack: null };

    /// <returns>Null where anybody will do.</returns>
    Func<FleetDeployedData?>? FinderOf(IMissionObjective target) => target.Attributes?.DefeatNpcInstantiatedAttribues?.NpcId is not { } kind ? null
        : IsEncounter(target) ? () => Deployments.GetRival(kind) : () => Deployments.GetPrey(kind);

    /// <summary>Whether the step is a first meeting: whoever is hunted only in a later step shall be a match for the player, whatever the ship.</summary>
    bool IsEncounter(IMissionObjective target) => Active.FirstOrDefault(mission => ReferenceEquals(mission.ActiveObjective, target)) is { } mission
        && mission.Objectives.SkipWhile(step => step.Id != target.Id).Skip(1).Any(later => IsRematch(target, later));

    /// <summary>The second step hunts whom the first one had the player meet.</summary>
    static bool IsRematch(IMissionObjective? first, IMissionObjective? second) =>
        first?.Attributes?.DefeatNpcInstantiatedAttribues is { } met && second?.Attributes?.DefeatNpcInstantiatedAttribues is { } hunted
        && (met.NpcId, met.TargetSystem) == (hunted.NpcId, hunted.TargetSystem);

    /// <summary>Whether ships of a faction are hunted, which are where its stars are. Those who live there are left in peace.</summary>
    static bool IsHuntOfFaction(IMissionObjective target, out long star)
    {
        star = -1;
        return target.Attributes?.DefeatFactionShipsAttributes is { FactionId: var faction }
            && World.Galaxy is { } galaxy && galaxy.TryFindNearestNodeOfFaction(World.GetHomeGalaxyNode().ID, faction, out star, except: Home.System, Fleets.MaxWarpDistance);
    }

    /// <summary>Answers somebody who asks for something: first come the words, then the player gives it.</summary>
    bool RequestDialoguesAction(DialogueData? target, ActionType type, ActionBehaviour behaviourMask)
    {
        if (target == null || type != ActionType.Purchase)
            return false;
        if ((behaviourMask & ActionBehaviour.RequestConfirmation) != 0)
        {
            TriggerOrDelayDialogue(target);
            LeaveLists();
            return false;
        }

        if (target.DialogueParams is not ResourceCostData cost || target.Mission is not { } mission)
        {
            Debug.LogError("[MISSION MANAGER] Impossible to execute donate: Missing cost resources");
            return false;
        }

        CostHelperUtility.Pay([cost], () =>
        {
            SemaphoreManager.RaiseSemaphore(Domain.Dialogues.Value, mission.Id);
            Service?.DonateResource(mission, cost.Cost, new CallbackContainer<IMission>(_ => Free(), error =>
            {
                error.Show(mission);
                Free();
            }, CallbackErrorHandling.HandleError));
        });
        return true;

        void Free() => SemaphoreManager.ClearSemaphore(Domain.Dialogues.Value, mission.Id);
    }

    /// <summary>What it asks for is built, and waits to be collected.</summary>
    static Job? FinishedWorkFor(IMissionObjective objective) => WorkFor(objective) is { State: JobState.Complete } work ? work : null;

    /// <summary>Whether what it asks for is being built, or waits to be collected.</summary>
    public static bool IsBegun(IMissionObjective objective) => WorkFor(objective) != null;

    /// <summary>What is being built for it, or waits to be collected.</summary>
    public static Job? WorkFor(IMissionObjective objective) => objective switch
    {
        IActionData { Domain.Value: On.Modules } when objective.TryGetActionTargetId(out var module) => Find(JobType.StarbaseConstruction, module),
        { Type: ObjectiveType.BuildFromBlueprint, Attributes.BuildFromBlueprintAttribues.BlueprintId: var plan }
            when Services.GetRequiredService<SpecService>().GetBlueprintSpec(plan) is { } ship => Find(JobType.ShipConstruction, ship.OutputReference),
        _ => null
    };

    static Job? Find(JobType type, long target) => Hub.JobsManager.GetJobs(type, false).Find(job => job.TargetId == target);

    /// <summary>Leads to the page where members do it. Whoever is in no alliance joins one first.</summary>
    static void ShowAlliance(ActionType type)
    {
        if (!AllianceManager.Instance.IsLocalPlayerPartOfAlliance() || type == ActionType.Manage)
            AllianceManager.Instance.OnClickAlliance();
        else if (type == ActionType.Help)
            SectionID.Alliance_Help.Enter(AllianceManager.Instance.GetLocalAllianceProfile());
        else if (type == ActionType.Attack)
            SectionID.TerritoryCapture_HUB.Enter();
        else
            SectionID.Alliance_Contribution.Enter();
    }

    /// <summary>Any place will do for an event: the nearest star to which the chosen ship can fly.</summary>
    static bool TryShowStarNearby()
    {
        ChooseFleet(isMiner: false);
        var here = SystemOfShip;
        if (World.Galaxy is not { } galaxy || !galaxy.TryGetGalaxyNodeLevelWithId(here, out var level) || !galaxy.TryFindNearestNodeOfLevel(here, level, out var star, here, Fleets.MaxWarpDistance))
            return false;
        ShowStar(star);
        return true;
    }

    bool ShowPlace(IMissionObjective objective)
    {
        if (objective is ITournament && TryShowStarNearby())
            return true;
        if (!objective.TryGetTargetAddress(out var address))
            Debug.LogError("Impossible to evaluate target address.", LogGroup);
        else if (!objective.TryGetTargetPosition(NodeDepth.SolarSystem, out var position))
            Debug.LogError("Impossible to evaluate target position in system.", LogGroup);
        else
        {
            ChooseFleetFor(address.System);
            // The mark of the place is chosen, so that the order to fly there is at hand. Where a bell is left to ring, to choose it is to ring.
            var isAtBell = MissionDataSystem.IsDelivery(objective);
            Show(address, position, isAtBell ? 0 : objective.Id);
            if (isAtBell)
                TellThere("go_ring").RunApart();
            return true;
        }

        return false;
    }

    bool RecallSelectedFleet(IActionData target)
    {
        if (FleetToCallHome(target) is not var (fleet, need))
        {
            // A fleet has to go out before it can come home.
            Show(new NodeAddress(Home.System), Services.GetRequiredService<StarbaseService>().GetStarbaseCoordinates());
            return false;
        }

        switch (need)
        {
            case Need.OnItsWay or Need.OutOfReach:
                Fleets.RequestViewFleet(fleet, false);
                return false;
            case Need.AtWork:
                var name = LocaleUtilities.Localize(new LocaleTextContext("fleet_common_name_{0}_long", "fleet_names") { IdentifierParameters = [fleet.Index] }, false, false);
                MessageUtility.ShowConfirmationPopup(new LocaleTextContext("recall_worker_title", MissionsLocaleSettings.MissionsStaticCategory),
                    new LocaleTextContext("recall_worker_message", MissionsLocaleSettings.MissionsStaticCategory) { TextParameters = [name] }, () =>
                    {
                        Lock(target, ActionType.Recall);
                        CallHome(fleet, target);
                    }, () => fleet is { IsDeployed: true, IsRecalled: false });
                return false;
            default:
                return CallHome(fleet, target);
        }
    }

    bool CallHome(FleetPlayerData fleet, IActionData target)
    {
        _clearSemaphoreAfterAction = false;
        var isDefending = fleet.IsInWaveDefense;
        var callbacks = new CallbackContainer<int>(answer =>
        {
            // Whoever thinks better of a leap is answered as if it had gone ahead.
            if (answer != 0 && (isDefending || Deployments.GetDeployedFleet(fleet.ID) is null or { ActiveCourse.IsRecallCourse: true }))
                LeaveLists();
            Unlock(target, ActionType.Recall, Reason.Success);
        }, error =>
        {
            error.Mention();
            Unlock(target, ActionType.Recall, Reason.Error);
        }, CallbackErrorHandling.Ignore);

        if (Deployments.HasInstantWarpAbility(fleet) && !isDefending)
        {
            Fleets.InstantRecallWithConfirmation(fleet.ID, callbacks).RunApart();
            return true;
        }

        Deployments.RecallFleet(fleet.ID, isDefending, callbacks);
        return false;
    }

    /// <summary>Where nobody hears it, the button still shows where to look. Whoever is flying home already needs neither.</summary>
    ActionStatus StatusOfRecall(IActionData target) => FleetToCallHome(target) switch
    {
        (_, Need.OnItsWay) => ActionStatus.Disabled_InvalidState,
        null or (_, Need.OutOfReach) => ActionStatus.InProgress,
        _ => ActionStatus.Ready
    };

    /// <summary>Whether the recall that the mission asks for would end a flight. Before it ends any work the player is asked.</summary>
    public bool TurnsFleetBack(IMission mission) => mission.ActiveObjective is IActionData step && FleetToCallHome(step) is (_, Need.Moving);

    /// <summary>What calling a fleet home costs the player, from nothing on.</summary>
    enum Need
    {
        /// <summary>After some mining it has the ore aboard, so it is the one to come.</summary>
        Wanted, OnItsWay, Idle, Moving, AtWork,

        /// <summary>In warp and in a fight nobody hears orders, and a disrupted drive leads nobody home.</summary>
        OutOfReach
    }

    /// <summary>Whom the player misses least, and of several the chosen one.</summary>
    (FleetPlayerData Fleet, Need Need)? FleetToCallHome(IActionData target)
    {
        var ore = Active.FirstOrDefault(mission => mission.ActiveObjective == target)?.PreviousObjective?.Attributes?.MineResourcesAttribues?.ResourceId;
        return Fleets.GetAllPlayerFleets().Where(static fleet => fleet.IsDeployed).Select(fleet => (Fleet: fleet, Need: NeedOf(fleet)))
            .OrderBy(static entry => entry.Need).ThenByDescending(static entry => entry.Fleet == Fleets.GetSelectedFleetData())
            .Select(static entry => ((FleetPlayerData, Need)?)entry).FirstOrDefault();

        Need NeedOf(FleetPlayerData fleet) => fleet.IsRecalled ? Need.OnItsWay
            : !WayPlanner.CanRecall(fleet) ? Need.OutOfReach
            : ore is { } resource && (fleet.Cargo?.Resources?.ContainsKey(resource) == true || fleet.MiningData?.ResourceId == resource) ? Need.Wanted
            : fleet.ArmadaAttack != null ? Need.AtWork
            : fleet.CurrentState switch
            {
                FleetState.IdleInSpace => Need.Idle,
                FleetState.Impulsing => Need.Moving,
                _ => Need.AtWork
            };
    }

    bool ShowOfficer(IMissionObjective objective, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask)
    {
        if (!App.ActionHandlerRegistry.TryGetHandler(Domain.Officers, out var officers))
            return false;
        return objective.TryGetActionTargetId(out var id) && _inventoryServiceCache.Service?.GetOfficerById(id) is { } officer
                && officers.RequestAction(officer, type, index, costs, behaviourMask, null)
            || officers is IFallbackActionHandler fallback && fallback.RequestDefault(Domain.Officers, type);
    }

    /// <summary>Leads to the mine that was named, or to a list of all that the thing comes from.</summary>
    bool ShowSource(IMissionObjective objective)
    {
        if (objective.Attributes?.StartMiningAttribues is { } mine)
            ShowMine(objective, mine.TargetSystem, mine.TargetNode);
        else if (objective.Attributes?.StockpileResourcesAttributes is { } stock && _resourcesServiceCache.Required.TryGetVolatileCost(stock.ResourceId, stock.ResourceAmount, out var cost))
            InventoryManager.Instance.ShowNonConvertibleResourcePopup(cost, null, null, InventoryManager.ButtonLayoutMode.CancelStore);
        else
            return false;
        return true;
    }

    static bool ShowShips(ActionType order)
    {
        if (App.ActionHandlerRegistry.GetHandler(Domain.Fleet) is IFallbackActionHandler fleets)
            fleets.RequestDefault(Domain.Fleet, order);
        return false;
    }

    static bool ShowShop(ActionType type)
    {
        if (!App.ActionHandlerRegistry.TryGetHandler(Domain.Shop, out _))
            return false;
        if (type == ActionType.Purchase)
            Open(SectionID.Shop_List, new BundleGroupConfig(ShopCategory.Lumerac, CurrencyType.Virtual, true));
        else if (type == ActionType.Claim)
            Open(SectionID.Shop_List, new BundleGroupConfig(ShopCategory.Chests, CurrencyType.Virtual, true));
        return true;
    }

    static void ShowStar(long star)
    {
        var node = World.GetGalaxyNode(star);
        Instance.MarkGoal(star);
        Fleets.OnViewLocationInSpace(NodeAddress.GalaxyAddress, node.GalaxyPosition, true, null, star, true);
        if (!node.IsViewable && SystemOfShip == star)
            TellThere("go_under_way").RunApart();
    }

    static void ShowHome() => Fleets.OnViewLocationInSpace(Home.FilterByDepth(NodeDepth.Galaxy), World.GetHomePosition(), false, null, 0, true);

    /// <summary>Shows a place. A star where the player has no ship is chosen from outside, as ships have to fly there first.</summary>
    static void Show(NodeAddress address, Vector3? position, long chosen = 0)
    {
        if (World.TryGetGalaxyNode(address, out var star) && !star.IsViewable)
            ShowStar(star.ID);
        else
            Fleets.OnViewLocationInSpace(address, position, false, null, chosen, false);
    }

    /// <summary>Chooses a mine, so that the order to dig is at hand. Where any mine will do, others may have been faster at the one that the server has named.</summary>
    static void ShowMine(IMissionObjective objective, long system, long mine)
    {
        if (TryFetchMiner())
            return;
        if (objective is MissionObjective { IsDynamic: true })
            mine = Services.GetRequiredService<MiningService>().FindFree(mine);
        ChooseFleet(isMiner: true);
        Show(new NodeAddress(system), World.GetTreeNode(mine)?.Coords is { } place ? new Vector3(place.X, 0, place.Y) : null, mine);
    }

    /// <summary>The miner stands in the hangar: the player is led to a dock, where it is chosen already.</summary>
    static bool TryFetchMiner()
    {
        var fleets = Fleets.GetAllPlayerFleets();
        if (fleets.Exists(static fleet => fleet is { HasShip: true, HullType: HullType.Survey })
            || !Services.GetRequiredService<FleetService>().GetAllPlayerShips().Exists(static ship => ship.Hull?.Type == HullType.Survey)
            || fleets.FindLast(static fleet => fleet.CanPerformFleetAction) is not { } dock)
            return false;

        Fleets.SelectPlayerFleet(dock);
        return Open(SectionID.ShipManagement_Selection, new ShipManagementViewContext { CurrentFleet = dock, FleetList = fleets, IsMinerWanted = true });
    }

    /// <summary>Chooses the free mine that is nearest to the station.</summary>
    static void ShowMineAtHome(IMissionObjective objective)
    {
        var station = Services.GetRequiredService<StarbaseService>().GetStarbaseCoordinates();
        var nearest = World.GetSolarSystem(Home.System)?.Planets.Values.Where(static planet => planet.NodeData.ParsedAttributes is { Mineable: true })
            .MinBy(planet => planet.NodeData.Coords is { } place ? Vector3.DistanceSquared(place.ToVec3XZ(), station) : float.MaxValue);
        if (nearest != null)
        {
            ShowMine(objective, Home.System, Services.GetRequiredService<MiningService>().FindFree(nearest.ID));
            return;
        }

        ChooseFleet(isMiner: true);
        Show(new NodeAddress(Home.System), station);
    }

    static bool Open(SectionID section, object? arguments = null)
    {
        section.Enter(arguments);
        return true;
    }

    /// <summary>Back to where something can be seen of it.</summary>
    void LeaveLists()
    {
        if (Sections.CurrentSection is SectionID.Missions_AcceptedList or SectionID.Missions_Archived)
            GoWherePeopleTalk();
    }

    SectionID PlaceToTalk => Sections.History.FindLast(_allowedSections.Contains);

    /// <summary>Back home or to the map, past the pages that have led here.</summary>
    /// <returns>False when no way leads there just now.</returns>
    public bool GoWherePeopleTalk()
    {
        Sections.PopHistoryToFirstThatIs(PlaceToTalk);
        return SectionManager.GoBack();
    }
}
