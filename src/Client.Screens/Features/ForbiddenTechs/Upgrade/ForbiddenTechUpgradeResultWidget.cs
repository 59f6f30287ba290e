/// <summary>Says how a try to improve a tech went, until the player has read it.</summary>
public class ForbiddenTechUpgradeResultWidget : Widget<InventoryItem>
{
    /// <summary>
    /// The animator's Result gets these numbers, so they have to change together with its
    /// controller.
    /// </summary>
    const int ResultFailure = 1;
    const int ResultSuccess = 2;
    const string ForbiddenTechCategory = "forbidden_tech";

    static readonly int Result = NameHash.Of("Result");
    static readonly int ShowTrigger = NameHash.Of("ShowTrigger");
    static readonly int HideTrigger = NameHash.Of("HideTrigger");
    /// <summary>
    /// Built once and shared by all instances. The level or tier reached is therefore given to the
    /// localizer and not written into these.
    /// </summary>
    static readonly LocaleTextContext s_success = Text("forbidden_tech_upgrade_success");
    static readonly LocaleTextContext s_failure = Text("forbidden_tech_upgrade_failure");
    static readonly LocaleTextContext s_tier = Text("forbidden_tech_upgrade_success_tier");
    static readonly LocaleTextContext s_level = Text("forbidden_tech_upgrade_success_level");

    [Stored] TextLocalizer _titleTextLocalizer;
    [Stored] TextLocalizer _subTitleTextLocalizer;
    [Stored] Animator _animator;
    [Stored] ImageSelector _tokenImage;
    [Stored] GenericButtonWidget _collectButtonWidget;
    [Stored] ForbiddenTechRewardWidget _forbiddenTechWidget;

    /// <summary>Numbered unlike the server's steps.</summary>
    public enum UpgradeType
    {
        Tier = 1, Level
    }

    /// <summary>
    /// Subscribed at creation and not at binding, so that binding another item doesn't add a second
    /// Close.
    /// </summary>
    protected override void OnCreated() => _collectButtonWidget.SubscribeToOnClick(Close);

    protected override void OnDidBindContext() => _forbiddenTechWidget.Present(DataProvider, m_context.ForbiddenTech);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _tokenImage.SetIdentifierParams(m_context.IdRefs?.ArtId ?? 0);
    }

    public void ShowSuccess(UpgradeType upgradeType, int tierOrLevel)
    {
        // The context comes first, then the number that fills it: Tier with 3 gives the tier text
        // with a 3. Other types get the level text.
        _subTitleTextLocalizer.SetContext(upgradeType == UpgradeType.Tier ? s_tier : s_level);
        _subTitleTextLocalizer.SetTextParameters(tierOrLevel);

        Show(s_success, ResultSuccess);
    }

    /// <summary>
    /// The subtitle isn't touched, as there is no new level or tier to tell.
    /// </summary>
    public void ShowFailure() => Show(s_failure, ResultFailure);

    static LocaleTextContext Text(string identifier) => new(identifier, ForbiddenTechCategory) { OverrideBaseIdentifier = true };

    void Show(LocaleTextContext title, int result)
    {
        _titleTextLocalizer.SetContext(title);
        // Set before the trigger, so that the animator already knows the outcome when it starts to
        // show it.
        _animator.SetIntegerSafe(Result, result);
        _animator.SetTriggerSafe(ShowTrigger);
        // Heard from the moment a result is shown; Close takes it off, so that later back presses
        // no longer come here.
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
    }

    void Close()
    {
        _animator.SetTriggerSafe(HideTrigger);
        ScreenManager.ClosingOnBack -= CloseOnBack;
    }

    bool CloseOnBack()
    {
        // On a page that sleeps there is nothing to close.
        if (!IsActiveAndEnabled)
            return false;

        // Does the same as the collect button. True is returned only after closing; a sleeping
        // page returns false and stays subscribed.
        Close();
        return true;
    }
}
