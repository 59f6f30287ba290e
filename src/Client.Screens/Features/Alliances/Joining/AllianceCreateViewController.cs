using System;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>The form of an alliance: emblem, name, tag, slogan, and who may come in. It founds a new one, or changes the player's own. Nothing changes before the server has agreed.</summary>
public class AllianceCreateViewController : AlliancePage
{
    /// <summary>One request at a time gets the player into an alliance, whichever way was tried.</summary>
    public const int RequestCategory = (int)SectionID.Alliance_Create;
    public const int RequestLock = 1;

    /// <summary>What the server says to whoever lacks the price.</summary>
    const int CantPay = 27;

    [Stored] TextLocalizer _nameText;
    [Stored] TextLocalizer _tagText;
    [Stored] TextLocalizer _sloganText;

    /// <summary>How much each may hold.</summary>
    [Stored] TextLocalizer _nameDisplayLimit;
    [Stored] TextLocalizer _tagDisplayLimit;
    [Stored] TextLocalizer _sloganDisplayLimit;
    [Stored] GenericButtonWidget _nameButton;
    [Stored] GenericButtonWidget _tagButton;
    [Stored] GenericButtonWidget _sloganButton;
    [Stored] ImageSelector _emblemImage;
    [Stored] GenericButtonWidget _editEmblemButton;
    [Stored] GenericButtonWidget _createButton;

    /// <summary>Gets the level that founding takes.</summary>
    [Stored] TextLocalizer _note;
    [Stored] LocaleTextContext _createWords = new();
    [Stored] LocaleTextContext _updateWords = new();
    [Stored] Toggle _privacyToggle;
    [Stored] TextLocalizer _privacyText;
    [Stored] GenericLoadAndShowUI _inputFieldPopup;

    static readonly LocaleTextContext NothingToSave = new("save_nothing", "alliances");

    /// <summary>Gets the level.</summary>
    static readonly LocaleTextContext TooEarly = new("found_from_level", "alliances");

    readonly LocaleTextContext _plain = new("shared_single_value", "shared_common");
    CachedService<SpecService> _specs;

    static AllianceManager Manager => AllianceManager.Instance;
    static AllianceLocaleSettings Texts => Manager.Texts;
    static bool IsEditing => SectionID.Alliance_EditProfile.IsCurrent;

    AllianceProfile Form => m_context.ScratchProfile;

    static (int Limit, int Minimum) NameSize =>
        Manager.GetAllianceConfig() is { } config ? (config.NameSizeLimit, config.NameMinimumLength) : (Texts.NameFallbackCharacterLimit, Texts.NameFallbackCharacterMinimum);
    static (int Limit, int Minimum) TagSize =>
        Manager.GetAllianceConfig() is { } config ? (config.TagSizeLimit, config.TagMinimumLength) : (Texts.TagFallbackCharacterLimit, Texts.TagFallbackCharacterMinimum);
    static (int Limit, int Minimum) SloganSize => (Manager.GetAllianceConfig()?.SloganSizeLimit ?? Texts.SloganFallbackCharacterLimit, 0);

    /// <summary>What founding one costs, and what the player has of it. Null when it is free.</summary>
    ResourceCostData? Price => Manager.GetAllianceConfig()?.CreationCost.FirstOrDefault() is { Value: > 0 } price ? _specs.Required.GenerateCost(price.Key, price.Value) : null;

    /// <summary>The server founds nothing for those below it.</summary>
    static int LevelToFound => IsEditing ? 0 : Manager.GetAllianceConfig()?.CreationMinimumLevel ?? 0;

    /// <summary>Whether there is something to send.</summary>
    public bool HasChanged() => !IsEditing || m_context.Profile is { } own
        && (own.Name != Form.Name || own.Tag != Form.Tag || own.Slogan != PlainText.Of(Form.Slogan) || own.Privacy != Form.Privacy || own.Emblem != Form.Emblem);

    protected override void Open()
    {
        OnClick(_nameButton, OnNameClicked);
        OnClick(_tagButton, OnTagClicked);
        OnClick(_sloganButton, OnSloganClicked);
        OnClick(_editEmblemButton, OnEditEmblemClicked);
        _editEmblemButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RequestCategory, RequestLock);
        OnClick(_createButton, OnCreateButtonClicked);
        _createButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(RequestCategory, RequestLock);
        _createButton.OverrideTextContext(IsEditing ? _updateWords : _createWords);
        ShowPrice();
        _privacyToggle.IsOn = Form.Privacy == AlliancePrivacy.Private;
        _privacyToggle.Changed.Add(OnPrivacyChanged);
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
        _nameDisplayLimit.SetTextParameters(NameSize.Limit);
        _tagDisplayLimit.SetTextParameters(TagSize.Limit);
        _sloganDisplayLimit.SetTextParameters(SloganSize.Limit);
        Show();
    }

    protected override void Close()
    {
        _privacyToggle.Changed.Remove(OnPrivacyChanged);
        UserProfileEvents.OnLocalUserLevelChangedEvent -= OnLevelChanged;
    }

    /// <summary>What it takes to found one. The server sees to it.</summary>
    void ShowPrice()
    {
        var config = IsEditing ? null : Manager.GetAllianceConfig();
        _note.SceneObject.SetActive(config != null);
        if (config != null)
            _note.SetTextParameters(config.CreationMinimumLevel);
        var price = config == null ? null : Price?.Cost;
        _createButton.OverrideLayout(price == null ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost);
        _createButton.OverrideResourceContext(price);
    }

    void Show()
    {
        ShowText(_nameText, Form.Name, Texts.NameInputPromptLocale);
        ShowText(_tagText, Form.Tag, Texts.TagInputPromptLocale);
        ShowText(_sloganText, Form.Slogan, Texts.SloganInputPromptLocale);
        _emblemImage.SetIdentifierParams(Form.Emblem);
        _privacyText.SetIdentifierParams((int)Form.Privacy);
        SwitchCreateButton();
    }

    void SwitchCreateButton()
    {
        var isTooEarly = LocalPlayer.Level < LevelToFound;
        _createButton.OverrideInteractable(HasChanged() && !isTooEarly);
        _createButton.SetOffReason(isTooEarly ? new LocaleTextContext(TooEarly) { TextParameters = [LevelToFound] } : NothingToSave);
    }

    void OnLevelChanged(int delta) => SwitchCreateButton();

    void ShowText(TextLocalizer label, string? text, LocaleTextContext prompt)
    {
        var isEmpty = string.IsNullOrEmpty(text);
        label.SetContext(isEmpty ? prompt : new LocaleTextContext(_plain) { TextParameters = [new Verbatim(text!)] });
        label.GetComponent<CanvasGroup>()!.Alpha = isEmpty ? 0.5f : 1;
    }

    void OnNameClicked() => Ask(Texts.NameInputTitleLocale, Texts.NameInputPromptLocale, Form.Name, NameSize, AllianceManager.OnNameInputFieldValidate, text => Form.Name = text.Trim());
    void OnTagClicked() => Ask(Texts.TagInputTitleLocale, Texts.TagInputPromptLocale, Form.Tag, TagSize, AllianceManager.OnTagInputFieldValidate, text => Form.Tag = text);
    void OnSloganClicked() => Ask(Texts.SloganInputTitleLocale, Texts.SloganInputPromptLocale, Form.Slogan, SloganSize, null, text => Form.Slogan = text, isMultiLine: true);

    void Ask(LocaleTextContext title, LocaleTextContext prompt, string? text, (int Limit, int Minimum) size, CharacterValidator? validator, Action<string> take, bool isMultiLine = false) =>
        _inputFieldPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
        {
            TitleLocaleContext = title,
            PlaceHolderText = LocaleUtilities.Localize(prompt, false, false),
            InputText = text ?? "",
            CharacterLimit = size.Limit,
            CharacterMinimum = size.Minimum,
            OnValidateInput = validator,
            IsMultiLine = isMultiLine,
            OnConfirmed = confirmed =>
            {
                take(confirmed);
                Show();
            }
        });

    static void OnEditEmblemClicked() => SectionID.Alliance_Choose_Emblem.Enter();

    void OnPrivacyChanged(bool isPrivate)
    {
        Form.Privacy = isPrivate ? AlliancePrivacy.Private : AlliancePrivacy.Public;
        Show();
    }

    void OnCreateButtonClicked()
    {
        if (string.IsNullOrEmpty(Form.Name) || string.IsNullOrEmpty(Form.Tag))
        {
            Manager.ShowMessagePopup(Texts.ErrorTitleLocale, Texts.AllianceEmptyNameOrTagContext, MessageBox.ButtonLayoutMode.Ok, null);
            return;
        }

        var founded = new AllianceProfile();
        Write(founded);
        Send(IsEditing ? null : founded);
    }

    /// <param name="founded">Null for changes of the player's own.</param>
    void Send(AllianceProfile? founded)
    {
        SemaphoreManager.RaiseSemaphore(_createButton.SemaphoreButtonListener);
        var callbacks = ScreenManager.Await(canGiveUp: false).Then<AllianceProfile>(OnCreateAllianceSuccess, profile =>
        {
            ReleaseLock();
            ChatManager.Instance.UpdateAllianceChannel(profile);
        }, error =>
        {
            ReleaseLock();
            // The server judges the name before it asks for the price: nothing is bought for one that it refuses.
            if (founded != null && error is { Code: CantPay, Category: "alliance" } && Price is { CanAfford: false } price)
                CostHelperUtility.Pay([price], () => Send(founded));
            else
                AllianceManager.ShowFailure(error, () => Manager.ShowAllianceCreationFailedPopup((int)(error?.Code ?? 0), editing: founded == null));
        });
        if (founded == null)
            Manager.UpdateAllianceProfile(Write, callbacks);
        else
            Manager.CreateAlliance(founded, callbacks);
    }

    void Write(AllianceProfile alliance) => (alliance.Name, alliance.Tag, alliance.Slogan, alliance.Emblem, alliance.Privacy) = (Form.Name, Form.Tag, Form.Slogan, Form.Emblem, Form.Privacy);

    void OnCreateAllianceSuccess(AllianceProfile profile)
    {
        if (TutorialManager.IsBlockingInput)
            SectionID.Starbase_Exterior.Enter();
        else
            Sections.TriggerSectionChange(SectionID.Alliance_Main, profile, isGoBackStep: true);
    }

    static void ReleaseLock() => SemaphoreManager.ClearSemaphore(RequestCategory, RequestLock);
}
