namespace Vantro.Orvex.Login;

public class ConflictSuccessFailContext
{
    public required string StatusText { get; set; }
    public required string BodyText { get; set; }
    public required object[] BodyParams { get; set; }

    /// <summary>The game starts anew when this was read.</summary>
    public bool IsQuit { get; set; }
    public bool IsSuccess { get; set; }
}

/// <summary>Says how a sign-in ended.</summary>
public class ConflictSuccessFailWidget : Widget<ConflictSuccessFailContext>
{
    static readonly int _successHash = NameHash.Of("Success");

    [Stored] GenericButtonWidget _okButton;
    [Stored] TextLocalizer _statusText;
    [Stored] TextLocalizer _bodyText;
    [Stored] Animator _textColourAnimator;
    [Stored] BackButtonViewController _backButtonViewController;

    public HubEvent<ConflictSuccessFailContext> Read;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref _backButtonViewController.OnBackButtonClicked, OnBack);
    }

    protected override void OnDidBindContext()
    {
        _textColourAnimator.SetBoolWrapper(_successHash, Context.IsSuccess);
        _statusText.SetContext(new LocaleTextContext(Context.StatusText, ConflictPanelViewController.TextCategory));
        _bodyText.SetContext(new LocaleTextContext(Context.BodyText, ConflictPanelViewController.TextCategory, Context.BodyParams));
        OnClick(_okButton, OnOk);
    }

    void OnOk() => Read.Raise(Context);

    bool OnBack()
    {
        OnOk();
        return true;
    }
}
