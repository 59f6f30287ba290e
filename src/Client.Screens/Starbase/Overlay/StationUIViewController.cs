/*
 * Picks the modules of the player's own station for the base class, interior or exterior by the
 * section that is current. On showing, the base fills the list and places the widgets first; then
 * the station's events are heard, which rebuild the widgets or add pop-ups. Each update hides the
 * overlays during a dialogue.
 */
namespace Vantro.Orvex.Starbase;

/// <summary>What lies over the player's own station.</summary>
public class StationUIViewController : StationUIViewControllerBase<ModuleDataContext>
{
    [Stored] CanvasGroup[] _overlays = [];

    static StarbaseManager Station => StarbaseManager.Instance;

    protected override void AboutToShow()
    {
        if (Station == null)
            return;

        if (_viewportClipper != null)
            _viewportClipper.Enabled = Station.CurrentStarbaseModuleSection == StarbaseModuleSection.EXTERIOR;
        // Runs UpdateCurrentModuleVisualDatas below, so the station must exist by now.
        base.AboutToShow();
        Hear(ref Station.OnModuleVisualDataUpdatedEvent, OnModuleVisualDataUpdated);
        Hear(ref Station.OnWarehouseFullEvent, ShowWarehouseFullPopUp);
        Hear(ref Station.OnHarvestedEvent, ShowHarvest);
    }

    /// <summary>The title of a talk would lie on them, and nobody can press them then.</summary>
    protected override void OnUpdate()
    {
        var alpha = DialogueSystem.IsDialogueActive() ? 0 : 1;
        foreach (var overlay in _overlays)
            overlay.Alpha = alpha;
    }

    protected override void UpdateCurrentModuleVisualDatas() => _currentModuleList =
        Station.CurrentStarbaseModuleSection == StarbaseModuleSection.INTERIOR ? Station.InteriorModules : Station.ExteriorModules;
}
