namespace Vantro.Orvex.Alliances;

/// <summary>One of several pages of a screen. It is open while it can be seen and has its context.</summary>
public abstract class AlliancePage : ViewController<AllianceSectionContext>, IDataContextProvider
{
    bool _isOpen;

    protected override void OnEnabled() => OpenOnce();

    protected override void OnDisabled() => CloseOnce();

    protected override void OnDidBindCanvasContext() => OpenOnce();
    protected override void OnAboutToReleaseCanvasContext() => CloseOnce();

    protected abstract void Open();
    protected abstract void Close();

    void OpenOnce()
    {
        if (_isOpen || m_context == null || !IsActiveAndEnabled)
            return;
        _isOpen = true;
        Open();
    }

    void CloseOnce()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        Close();
    }
}
