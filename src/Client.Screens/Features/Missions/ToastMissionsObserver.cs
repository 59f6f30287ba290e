namespace Vantro.Orvex.HUD;

/// <summary>What the player has marked among the missions couldn't be kept.</summary>
public class ToastMissionsObserver : ToastObserver
{
    protected override void Listen()
    {
        MissionEvents.FavouritedMissionsSaveFailedEvent += FavouritedMissionsSaveFailedEventHandler;
        MissionEvents.ArchivedMissionsSaveFailedEvent += ArchivedMissionsSaveFailedEventHandler;
    }

    void FavouritedMissionsSaveFailedEventHandler() => Tell(_localeSettings.FavouritedMissionsFailedToSaveContext);
    void ArchivedMissionsSaveFailedEventHandler() => Tell(_localeSettings.ArchivedMissionsFailedToSaveContext);
    void Tell(LocaleTextContext text) => EnqueueToast(new Toast(ToastState.Standard, text, _localeSettings.MissionIconId, null, GameEvents.TOASTS_SHOW_NEUTRAL));
}
