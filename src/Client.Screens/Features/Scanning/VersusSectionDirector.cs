using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Shows the two sides of a fight, before it or after it, with their ships behind, far away from the map. Whoever comes back to it finds the same fight.</summary>
public class VersusSectionDirector : SceneAssetPreloadSectionDirector
{
    static readonly Vector3 ScenePlace = new(10000, 0, 0);

    [Stored(Optional = true)] ShopSceneManager? _shopManager;

    IVersusScreenLoader? _shipLoader;

    BattleTargetData? Context => _context as BattleTargetData;
    IVersusScreen? ScreenController => _loadAndShow!.Controller == null ? null : _loadAndShow.Controller.GetComponentInChildren<IVersusScreen>();

    /// <summary>A defeat comes in another way.</summary>
    protected override int EntryPoint => Context is { HasBattleHappened: true, DidPlayerWinBattle: false } ? 1 : 0;

    protected override void OnCreated()
    {
        OnSceneInstanceSet += PlaceScene;
        _loadAndShow!.OnLoadedAndShown += HandOver;
    }

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var battle = storage.LastTriggerArgs as BattleTargetData ?? storage.GetState(MySectionId) as BattleTargetData;
        storage.SetState(MySectionId, battle);
        return battle;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (_shipLoader != null && Context is { } battle)
        {
            _shipLoader.LoadLeft(battle.MyPlayerFleet ?? battle.PlayerFleets?[0]);
            _shipLoader.LoadRight(battle.TargetFleets[0]);
        }

        HandOver();
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Unload();
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Unload();
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    void PlaceScene()
    {
        _sceneInstance!.Transform.Position = ScenePlace;
        _shipLoader = _sceneInstance.GetComponentInChildren<FullScreenScanController>();
    }

    void HandOver()
    {
        var screen = ScreenController;
        if (screen == null)
            return;

        screen.ScreenLoader = _shipLoader;
        if (screen is ScanTargetViewController scan)
            scan.ShopManager = _shopManager != null ? _shopManager : ShopSceneManager.Instance;
        screen.UpdateScreenLoader();
    }

    void Unload()
    {
        _shipLoader?.UnloadAll();
        _shipLoader = null;
        var screen = ScreenController;
        if (screen != null)
            screen.ScreenLoader = null;
    }
}
