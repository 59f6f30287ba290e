namespace Vantro.Orvex.Alliances;

/// <summary>Runs a screen of alliances. Its way back can be locked while a request is out, and can ask first.</summary>
public abstract class AllianceSectionViewController<T> : ViewController<T>, IDataContextProvider
{
    /// <summary>Every way back follows it.</summary>
    const int BackButtonLock = (int)GameEvents.UI_BUTTON_BACK_BACK_BUTTON_DISABLED;

    [Stored(Optional = true)] BackButtonViewController? _backButtonViewController;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_backButtonViewController != null)
            _backButtonViewController.OnBackButtonClicked += OnBackButtonClicked;
    }

    public void DisableBackButton() => SemaphoreManager.RaiseSemaphore(BackButtonLock);
    public void EnableBackButton() => SemaphoreManager.ClearSemaphore(BackButtonLock);

    /// <summary>False keeps the player here.</summary>
    protected virtual bool OnBackButtonClicked() => true;
}
