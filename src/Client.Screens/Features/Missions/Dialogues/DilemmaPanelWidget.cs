namespace Vantro.Orvex.Dialogue;

/// <summary>An answer that is taken with one button.</summary>
public class DilemmaPanelWidget : Widget<DilemmaData.DilemmaContext>
{
    public delegate void AcceptClickedHandle(DilemmaPanelWidget panel);

    [Stored] Button _choiceButton;

    public event AcceptClickedHandle? OnAcceptClicked;

    protected override void OnCreated() => _choiceButton.Clicked.Add(TellAccepted);

    void TellAccepted() => OnAcceptClicked?.RaiseBy(listener => listener(this));
}
