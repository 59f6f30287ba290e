using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Who somebody is: a player, a character of the game, or a marauder. The local player can change the name here.</summary>
public partial class UserProfileDataWidget : Widget<UserProfile>, IDataContextProvider
{
    const int NameLimit = 18;
    const string CommonCategory = "shared_common";

    /// <summary>The lock that is up while the server looks at a new name.</summary>
    static readonly int NameLock = NameHash.Of("name_player");

    [Stored(Optional = true)] ImageSelector? _profileImage;
    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget;
    [Stored(Optional = true)] TextLocalizer? _playerNameAndLevel;
    [Stored(Optional = true)] TextLocalizer? _playerNameInfo;
    [Stored(Optional = true)] TextLocalizer? _marauderName;
    [Stored(Optional = true)] TextLocalizer? _marauderNameAndLevel;
    [Stored(Optional = true)] TextLocalizer? _npcName;
    [Stored(Optional = true)] TextLocalizer? _npcNameAndLevel;
    [Stored] SceneObject?[] _additionalNpcObjects = [];
    [Stored] TextLocalizer _levelText;
    [Stored(Optional = true)] TextLocalizer? _levelAndPrefixText;
    [Stored(Optional = true)] ProgressBarWidget? _levelProgress;
    [Stored(Optional = true)] MilitaryMightWidget? _militaryMightWidget;

    /// <summary>Seconds between two looks whether the power may move.</summary>
    [Stored] float _initialUpdatePollingInterval = 3;

    /// <summary>Seconds from then on until it does.</summary>
    [Stored] float _initialMilitaryMightUpdateDelay = 0.5f;
    [Stored(Optional = true)] TextLocalizer? _militaryMight;
    [Stored(Optional = true)] Label? _playerAllianceName;
    [Stored(Optional = true)] TextLocalizer? _playerAllianceTag;
    [Stored(Optional = true)] TextLocalizer? _playerNameAndAllianceTag;
    [Stored(Optional = true)] Button? _editButton;
    [Stored(Optional = true)] Button? _openProfileButton;
    [Stored(Optional = true)] GenericLoadAndShowUI? _inputFieldPopup;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] LocaleTextContext _editNameTitle = new();
    [Stored] LocaleTextContext _editNamePlaceholder = new();
    [Stored] LocaleTextContext _titleTemplate = new("title_{0}", "entity");
    [Stored] LocaleTextContext _playerNameContext = new("shared_single_value", CommonCategory);

    /// <summary>Gets tag and name.</summary>
    [Stored] LocaleTextContext _playerNameAndAllianceTagContext = new();
    [Stored(Optional = true)] HudResourceWidget? _premiumCurrencyWidget;

    CachedService<SpecService> _specService;
    AnimatorParameterInfo _hasAlliance;
    AnimatorParameterInfo _isPlayer;
    Routine? _militaryMightPolling;
    Routine? _militaryMightDelay;
    readonly FrameAndAvatarContext _portrait = new(true, null, null, CosmeticType.Unknown);

    protected override void OnCreated()
    {
        _hasAlliance = new AnimatorParameterInfo(_animator, "HasAlliance", true);
        _isPlayer = new AnimatorParameterInfo(_animator, "IsPlayer");
        if (_editButton != null && _editButton.GetComponent<SemaphoreButtonListener>() is { } listener)
            listener.SetSemaphoreIdentifiers(NameLock, 0);
    }

    protected override void OnStarted()
    {
        if (_premiumCurrencyWidget != null && PlayerResourcesManager.Instance.GetMainHardCurrency() is { } currency)
            _premiumCurrencyWidget.BindDataContext(this, new HudResourceData(currency));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_editButton, EditClicked);
        OnClick(_openProfileButton, OpenProfile);
    }

    /// <summary>Lets the power move to its present value.</summary>
    /// <param name="secondsDelay">0 for at once.</param>
    public void UpdateMilitaryMight(float secondsDelay)
    {
        StopRoutineOnHub(ref _militaryMightDelay);
        if (secondsDelay > 0)
            _militaryMightDelay = UpdateLater(secondsDelay).RunApart();
        else if (_militaryMightWidget != null)
            _militaryMightWidget.RefreshAppearance(true);
    }

    public void OpenProfile()
    {
        GameEvents.PLAYERPROFILE_OPEN_PROFILE.Post();
        PlayerProfileManager.Instance.ShowPlayerProfile(m_context.UserId);
    }

    public void ChoosePortrait() => SectionID.AvatarSelection.Enter();

    public void EditClicked()
    {
        if (_inputFieldPopup == null)
            return;

        _inputFieldPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
        {
            TitleLocaleContext = _editNameTitle,
            PlaceHolderText = LocaleUtilities.Localize(_editNamePlaceholder, false, false),
            CharacterLimit = NameLimit,
            CharacterMinimum = 1,
            OnConfirmed = EditNameConfirmClicked
        });
    }

    protected override void OnDidBindContext()
    {
        Hear(ref m_context.OnUpdatedEvent, OnUserProfileUpdateRefresh);
        if (_militaryMightWidget != null)
        {
            _militaryMightWidget.BindDataContext(this, m_context);
            StopRoutineOnHub(ref _militaryMightPolling);
            _militaryMightPolling = TryUpdateMilitaryMight(_initialUpdatePollingInterval).RunApart();
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        StopRoutineOnHub(ref _militaryMightDelay);
        StopRoutineOnHub(ref _militaryMightPolling);
        if (_militaryMightWidget != null)
            _militaryMightWidget.ReleaseDataContext();
    }

    void OnUserProfileUpdateRefresh(UserProfile profile) => RefreshAppearance();

    /// <summary>A refusal is told like any other error; the old name is back by then.</summary>
    void EditNameConfirmClicked(string newName)
    {
        // A press on the button has closed the menu. Enter does the same, or nobody would go on talking.
        Hub.HudManager.SetPanelState(HUDElements.PlayerProfile, PanelState.Collapsed);
        SemaphoreManager.RaiseSemaphore(NameLock);
        Hub.App.AccountSystem.Metadata.SetAccountName(LanguageManager.Instance.SelectedLanguageCode, newName.Trim(),
            new CallbackContainer<int>(_ => OnAnswer(SemaphoreManager.Reason.Success), _ => OnAnswer(SemaphoreManager.Reason.Error)));

        void OnAnswer(SemaphoreManager.Reason reason)
        {
            SemaphoreManager.ClearSemaphore(NameLock, reason);
            RefreshAppearance();
        }
    }

    IEnumerator TryUpdateMilitaryMight(float pollingInterval)
    {
        do
            yield return pollingInterval;
        while (SemaphoreManager.IsActive(MilitaryMightWidget.BlockingHash));
        UpdateMilitaryMight(_initialMilitaryMightUpdateDelay);
    }

    IEnumerator UpdateLater(float seconds)
    {
        yield return seconds;
        if (_militaryMightWidget != null)
            _militaryMightWidget.RefreshAppearance(true);
    }

    static void StopRoutineOnHub(ref Routine? routine)
    {
        if (routine != null && Hub.SafeGetCoroutine() is { } host)
            host.SafeCheckStopCoroutine(ref routine);
        routine = null;
    }
}
