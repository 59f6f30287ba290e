namespace Vantro.Client.UI;

/// <summary>Makes the button beside it busy while its semaphore is up.</summary>
public class SemaphoreButtonListener : SemaphoreListenerBase
{
    static readonly int BusyPropertyHash = NameHash.Of("Busy");

    Animator? _buttonAnimator;

    // What the feature wants, whatever the semaphore says.
    bool _fallbackInteractableState = true;

    public Button Button => Beside(ref field);

    /// <summary>Set this and not the button's own switch: a busy button takes it over when it is free again.</summary>
    public bool Interactable
    {
        get => _fallbackInteractableState;
        set
        {
            if (value == _fallbackInteractableState)
                return;

            _fallbackInteractableState = value;
            if (_buttonAnimator != null)
                _buttonAnimator.Enabled = true;
            if (!IsActiveAndEnabled || IsLocked)
                return;
            if (value)
                EnableButton();
            else
                DisableButton();
        }
    }

    protected override void Initialize()
    {
        _fallbackInteractableState = Button.Interactable;
        _buttonAnimator = GetComponent<Animator>();
        Button.Clicked.Add(OnPressed);
    }

    /// <summary>The answer may come between the two halves of a double click, and the button may mean something else by then. Some wait for it without a semaphore, and are off.</summary>
    void OnPressed()
    {
        OnLinkedButtonClick();
        if (IsLocked || !Interactable)
            Button.ChangeMeaning();
    }

    protected override void EnableButton()
    {
        Button.Interactable = _fallbackInteractableState;
        ShowBusy(false);
        base.EnableButton();
    }

    /// <summary>A button that is off anyway isn't shown busy.</summary>
    protected override void DisableButton()
    {
        Button.Interactable = false;
        if (_fallbackInteractableState)
            ShowBusy(true);
        base.DisableButton();
    }

    void ShowBusy(bool busy)
    {
        if (_buttonAnimator != null)
            _buttonAnimator.SetBoolSafe(BusyPropertyHash, busy);
    }
}
