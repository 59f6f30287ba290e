using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.BattleResults;

/// <summary>Finds the reports of battles, opens them, and writes them into files.</summary>
public partial class BattleResultsManager : MonoSingleton<BattleResultsManager>
{
    [Stored] BattleLogLocaleSettings _localeSettings;

    /// <summary>Asks where to put a file on desktops that have no dialog for it.</summary>
    [Stored] GenericLoadAndShowUI _pathPopup;

    CachedService<BattleResultService> _cachedService;
    BattleReportCSVUtility? _exportUtility;
    BatchExportBattleReportQueue? _batchExportQueue;
    Routine? _batchExport;

    protected override void Initialize()
    {
        (_exportUtility, _batchExportQueue, _batchExport) = (new BattleReportCSVUtility(_localeSettings), new BatchExportBattleReportQueue(), null);
    }

    public int GetMaximumBattleReportHeaders() => _cachedService.Required.MaxBattleReportHeaders;

    public int GetMaximumHazardReportHeaders() => _cachedService.Required.MaxHazardReportHeaders;

    /// <summary>The service's own list, the newest first.</summary>
    public List<IBattleResultHeader> GetBattleReportHeaders() => _cachedService.Required.GetBattleReportHeaders();

    /// <inheritdoc cref="GetBattleReportHeaders"/>
    public List<IBattleResultHeader> GetHazardReportHeaders() => _cachedService.Required.GetHazardReportHeaders();

    public BattleTargetData RetrieveBattleTargetDataFromBattleResult(BattleResultData resultData) => _cachedService.Required.RetrieveBattleTargetDataFromBattleResult(resultData);

    public virtual IBattleResultHeader? FindLatestLossOf(long ship) => _cachedService.Required.FindLatestLossOf(ship);

    /// <summary>Those of the player's ships that were lost there, and wait to be repaired.</summary>
    public static List<FleetPlayerData> FindWrecks(IBattleResultHeader battle) =>
        FleetsManager.Instance.GetAllPlayerFleets().FindAll(fleet => fleet.HasShip && fleet.IsShipDestroyed() && battle.HasLost(fleet.Ship.ID));

    public bool TryGetBattleReport(long id, [NotNullWhen(true)] out BattleResultData? battleReport) => _cachedService.Required.TryGetBattleReport(id, out battleReport);

    public bool TryGetBattleResultHeader(long id, [NotNullWhen(true)] out IBattleResultHeader? header) => _cachedService.Required.TryGetBattleReportHeader(id, out header);

    public void FetchBattleReport(long id, CallbackContainer<long> callbackContainer) => _cachedService.Required.FetchBattleReport(id, callbackContainer);

    /// <summary>Opens the report, which may have to be fetched first.</summary>
    public void ShowBattleReport(IBattleResultHeader? battleResultHeader)
    {
        if (battleResultHeader == null)
        {
            Debug.LogError("Can't show BattleReport because header is null");
            return;
        }

        if (TryGetBattleReport(battleResultHeader.ID, out var report))
        {
            ChangeToBattleReportSection(report);
            return;
        }

        FetchBattleReport(battleResultHeader.ID, ScreenManager.Await().Then<long>(id =>
        {
            if (TryGetBattleReport(id, out var fetched))
                ChangeToBattleReportSection(fetched);
        }));
    }

    public void ChangeToBattleReportSection(BattleResultData battleResult)
    {
        StoredFight.Keep(battleResult);
        Hub.SectionManager.TriggerSectionChange(SectionID.Combat_Report, Instance.RetrieveBattleTargetDataFromBattleResult(battleResult), allowSameSection: true);
    }
}
