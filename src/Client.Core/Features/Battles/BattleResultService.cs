using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's battle reports: a header for each, and the whole report once somebody asked for it.</summary>
public class BattleResultService(ServerContext ctx) : GSService(ctx)
{
    const int MAX_BATTLE_RESULTS = 20;
    const int MAX_BATTLE_RESULT_HEADERS = 300;
    const int MAX_HAZARD_RESULT_HEADERS = 100;
    const int MultiTargetFlag = 0x80;

    readonly Dictionary<long, BattleResultData> _battleReports = new(MAX_BATTLE_RESULTS);

    /// <summary>The oldest first.</summary>
    readonly Queue<long> _cachedJournalIds = new(MAX_BATTLE_RESULTS);

    readonly JournalHeaderHandler _battles = new(MAX_BATTLE_RESULT_HEADERS);
    readonly JournalHeaderHandler _hazards = new(MAX_HAZARD_RESULT_HEADERS);
    INewFlagsHandler<NewFlagType>? _newFlagsHandler;

    /// <summary>Reports that were read and have a crate still to be opened: the way back may lead to any of them.</summary>
    readonly List<BattleTargetData> _unopened = [];

    public int MaxBattleReportHeaders => Math.Min(MAX_BATTLE_RESULT_HEADERS, SentAtMost);
    public int MaxHazardReportHeaders => Math.Min(MAX_HAZARD_RESULT_HEADERS, SentAtMost);

    /// <summary>How many reports of a kind the server sends; the client forgets the others.</summary>
    int SentAtMost => SpecService.GetBattleConfig() is { ResultLimit: > 0 and var limit } ? limit : int.MaxValue;

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();
    UserProfileService UserProfileService => field ??= Services.GetRequiredService<UserProfileService>();
    AllianceServerService AllianceServerService => field ??= Services.GetRequiredService<AllianceServerService>();
    InventoryService InventoryService => field ??= Services.GetRequiredService<InventoryService>();
    ThreatLevelService ThreatLevelService => field ??= Services.GetRequiredService<ThreatLevelService>();

    /// <summary>The report is there when the callback comes.</summary>
    public void FetchBattleReport(long journalId, CallbackContainer<long> callbacks) => Query(
        Dispatcher.PostToGame(GameServerEndpoints.GET_JOURNALS, SyncLevel.None, new JounalIdRequest { JournalId = journalId }), callbacks, () => journalId);

    public bool TryGetBattleReport(long journalId, [NotNullWhen(true)] out BattleResultData? report) => _battleReports.TryGetValue(journalId, out report);
    public bool TryGetBattleReportHeader(long id, [NotNullWhen(true)] out IBattleResultHeader? header) => _battles.ResultHeaders.TryGetValue(id, out header);
    public bool TryGetHazardReportHeader(long id, [NotNullWhen(true)] out IBattleResultHeader? header) => _hazards.ResultHeaders.TryGetValue(id, out header);

    /// <summary>The newest first.</summary>
    public List<IBattleResultHeader> GetBattleReportHeaders() => _battles.ResultHeadersSortedByTime;

    /// <inheritdoc cref="GetBattleReportHeaders"/>
    public List<IBattleResultHeader> GetHazardReportHeaders() => _hazards.ResultHeadersSortedByTime;

    /// <summary>The last battle in which this ship was destroyed. Others may have won it all the same, or lead the armada that lost it.</summary>
    public IBattleResultHeader? FindLatestLossOf(long ship) => GetBattleReportHeaders().Find(header => header.HasLost(ship));

    /// <summary>Finds both sides of a finished battle, for the report's screens.</summary>
    public BattleTargetData RetrieveBattleTargetDataFromBattleResult(BattleResultData battleResultData)
    {
        var report = new BattleTargetData(SpecService.GetPVPBandingData(), Services.GetService<TerritoryCaptureService>(), Services.GetService<WaveDefenseService>());
        if (battleResultData.BattleType == BattleType.ARMADA_MTA && TryGetMultiTargetInfo(battleResultData.ID, out var info))
            battleResultData.MultiTargetArmadasInfo = info;
        report.ResetData(battleResultData, battleResultData.HasReward ? InventoryService.GetChestItemByID(battleResultData.UserChestId) : null,
            battleResultData.HasMtaReward ? InventoryService.GetChestItemByID(battleResultData.UserChestMtaId) : null);
        CompareHulls(report, battleResultData.PlayerFleetData, true);
        CompareHulls(report, battleResultData.TargetFleetData, false);
        if (!report.ChestClaimed || !report.ChestMtaClaimed)
            _unopened.Add(report);
        return report;
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<JournalJSON>(HandleJournalReceived);
        Models.RegisterModelListener<JournalHeadersJSON>(HandleJournalHeadersReceived);
        Hear(ref InventoryEvents.InventoryChangedEvent, OnInventoryChanged);
        _newFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;
        if (_newFlagsHandler != null)
            Hear(ref _newFlagsHandler.NewFlagClearedEvent, OnNewFlagCleared);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        Models.UnregisterModelListener<JournalJSON>(HandleJournalReceived);
        Models.UnregisterModelListener<JournalHeadersJSON>(HandleJournalHeadersReceived);
        _newFlagsHandler = null;
    }

    void HandleJournalHeadersReceived(GSModel model)
    {
        foreach (var header in ((JournalHeadersJSON)model).Headers ?? [])
            Sort(header);
        _battles.PopulateAddedAndRemovedLists();
        _hazards.PopulateAddedAndRemovedLists();
        _battles.BuildNewHeadersToAddToCache(Build, _newFlagsHandler);
        _hazards.BuildNewHeadersToAddToCache(Build, _newFlagsHandler);
        Purge(_battles, NewFlagType.InboxBattleReports);
        Purge(_hazards, NewFlagType.InboxHazardReports);
        _battles.ClearNonCachedLists();
        _hazards.ClearNonCachedLists();
    }

    void Sort(JournalHeader header)
    {
        if (header.BattleType == BattleType.HAZARD)
        {
            // A hazard has no fleet; whoever reads the header expects two sides.
            if (header.FleetSummaries is not [var fleet, ..])
            {
                Debug.LogErrorFormat("Hazard report {0} names no fleet", header.ID);
                return;
            }

            header.FleetSummaries.Add(fleet);
            _hazards.AddNewReceivedEntry(header);
            return;
        }

        if ((header.Flags & MultiTargetFlag) != 0)
        {
            header.BattleType = BattleType.ARMADA_MTA;
            // The outcome of a fight against many comes with a later copy of the header, which takes the place of the first.
            if (header.MultiTargetArmadaInfo is { } info)
            {
                if (_battles.ReceivedJournalHeaders.ContainsKey(header.ID))
                    _battles.ReceivedJournalHeaders[header.ID] = header;
                else if (!(TryGetMultiTargetInfo(header.ID, out var known) && IsSameOutcome(known, info)) && _battles.CachedHeaderIds.Remove(header.ID))
                    _battles.RemoveEntryFromFinal(header.ID);
            }
        }

        _battles.AddNewReceivedEntry(header);
    }

    static bool IsSameOutcome(MultiTargetArmadasInfo a, MultiTargetArmadasInfo b) => a.Wins?.Count == b.Wins?.Count && a.Losses?.Count == b.Losses?.Count;

    IBattleResultHeader Build(JournalHeader header) => new BattleResultHeader(header, UserProfileService, DeploymentService, SpecService, AllianceServerService);

    void Purge(JournalHeaderHandler headers, NewFlagType type)
    {
        if (headers.CachedHeaderIds.Count > 0)
            _newFlagsHandler?.PurgeAllExcept(type, headers.CachedHeaderIds, null);
    }

    void HandleJournalReceived(GSModel model)
    {
        if (((JournalJSON)model).Result is not { } result)
            return;
        if (SpecService.GetResourceSpecs() is not { } resourceSpecs)
        {
            Debug.LogError("Unable to load battle reports - Resource specs have NOT been initialised and are required to initialise battle reports.");
            return;
        }

        if (!_battles.CachedHeaderIds.Contains(result.ID) && !_hazards.CachedHeaderIds.Contains(result.ID))
            Debug.LogError("Trying to add a battle report that does not exist in the list of battle report headers");
        if (_battleReports.ContainsKey(result.ID))
            return;
        if (_cachedJournalIds.Count == MAX_BATTLE_RESULTS)
            _battleReports.Remove(_cachedJournalIds.Dequeue());
        _cachedJournalIds.Enqueue(result.ID);

        MakeFleets(result.InitiatorFleetData);
        MakeFleets(result.TargetFleetData);
        if (result.BattleType is BattleType.BASE or BattleType.ARMADA_BASE or BattleType.ARMADA_ASB && result.TargetFleetData.StationDefensesFleet != null)
            result.TargetFleetData.StationDefenses = DeploymentService.CreateStation(new DeployedFleet(result.TargetFleetData.StationDefensesFleet));
        TryGetMultiTargetInfo(result.ID, out var info);
        _battleReports.Add(result.ID, new BattleResultData(result, info, resourceSpecs, Services.GetRequiredService<GameWorldService>(),
            DeploymentService, Services.GetRequiredService<OfficerService>(), UserProfileService, AllianceServerService, SpecService));
    }

    void MakeFleets(FleetData side) => side.DeployedFleetsData = side.DeployedFleets?.Values.Select(fleet => DeploymentService.CreateFleetDeployedData(fleet, side.RefIds)).ToList();

    bool TryGetMultiTargetInfo(long id, [NotNullWhen(true)] out MultiTargetArmadasInfo? info)
    {
        info = TryGetBattleReportHeader(id, out var header) ? (header as BattleResultHeader)?.MultiTargetArmadaInfo : null;
        return info != null;
    }

    void CompareHulls(BattleTargetData report, FleetData side, bool isPlayer)
    {
        if (side?.HullIds == null)
            return;
        for (int i = 0; i < side.HullIds.Length; i++)
            if (SpecService.GetHull(side.HullIds[i]) is { Type: not HullType.Defense } hull)
                report.UpdateGoodAgainstHullWithFleetId(side.GetFleetIdForShip(side.ShipIds[i]),
                    (HullType)ThreatLevelService.GetHullForVsComparison((int)hull.Type, HullComparisonResult.BETTER), isPlayer);
    }

    /// <summary>The player has opened a battle's chest.</summary>
    void OnInventoryChanged(List<InventoryItem> created, List<InventoryItem> dismissed, List<InventoryItem> updated)
    {
        foreach (var report in _unopened)
        {
            if (!report.ChestClaimed && dismissed.Contains(report.Chest))
                report.ChestRemoved();
            if (!report.ChestMtaClaimed && dismissed.Contains(report.ChestMta))
                report.ChestMtaRemoved();
        }

        _unopened.RemoveAll(static report => report is { ChestClaimed: true, ChestMtaClaimed: true });
    }

    void OnNewFlagCleared(NewFlagType type, long id)
    {
        var headers = type == NewFlagType.InboxBattleReports ? _battles : type == NewFlagType.InboxHazardReports ? _hazards : null;
        if (headers?.ResultHeaders.TryGetValue(id, out var header) == true)
            header.IsNew = false;
    }

    [DataContract]
    public struct JounalIdRequest
    {
        [DataMember(Name = "journal_id")] public long JournalId;
    }
}
