using System;
using System.Collections.Generic;
using System.Text;

namespace Vantro.Orvex.Alliances;

/// <summary>The ways to the screens of alliances, and what is asked and told over them.</summary>
public partial class AllianceManager : IActionHandler, IDataContextProvider
{
    const string MilitaryMightLeaderboardGroupName = "military_might";
    const string NotSupported = "Action type {0} not supported by AllianceManager.";

    /// <summary>Leads to the player's alliance, or to those that are open.</summary>
    public void OnClickAlliance()
    {
        if (IsLocalPlayerPartOfAlliance())
            SectionID.Alliance_Main.Enter(GetLocalAllianceProfile());
        else
            SectionID.Alliance_Join.Enter();
    }

    /// <summary>The alliance that the context has, as others see it.</summary>
    public void ShowAlliancePublicProfile() => SectionID.Alliance_Main.Enter(GetSharedContext<AllianceSectionContext>());

    public void ShowAllianceProfile(PlayerAllianceInfo profile) => ShowAllianceProfile(profile.Id);
    public void ShowAllianceProfile(AllianceProfile profile) => ShowAllianceProfile(profile.Id);

    public void ShowAllianceProfile(long allianceId) => FetchAndShow(allianceId, static profile => SectionID.Alliance_Main.Enter(profile));

    /// <summary>Shows an alliance over what the player looks at, who stays there. The player's own alliance has its page.</summary>
    public void ShowAllianceCard(long allianceId)
    {
        if (allianceId == GetLocalAllianceProfileId())
            ShowAllianceProfile(allianceId);
        else
            FetchAndShow(allianceId, _allianceCardLoadAndShow.LoadAndShowWithContext);
    }

    /// <summary>False when there is no such list.</summary>
    public bool ShowAlliancePowerLeaderboard()
    {
        if (!LeaderboardManager.Instance.TryGetLeaderboards(TournamentSource.Alliance, TournamentTerm.Monthly, out var leaderboards)
            || leaderboards.Find(static leaderboard => leaderboard.GroupName == MilitaryMightLeaderboardGroupName) is not { } strongest)
            return false;
        SectionID.Leaderboard_Details.Enter(strongest);
        return true;
    }

    /// <summary>Lets the player choose how the player's alliance stands to this one.</summary>
    public void ShowDiplomacyStatusPopup(AllianceProfile profile)
    {
        _diplomacyStatusPopupLoadAndShow.SetContext(profile);
        _diplomacyStatusPopupLoadAndShow.LoadAndShow();
    }

    public void HideDiplomacyStatusPopup() => _diplomacyStatusPopupLoadAndShow.Hide();

    /// <summary>Errors of invitations get their own words, until <see cref="RemoveInviteErrorHandler"/>.</summary>
    public void AddInviteErrorHandler() => Hub.ErrorDialogMan.AddErrorMessageCreator(_inviteErrorMessageCreator);
    public void RemoveInviteErrorHandler() => Hub.ErrorDialogMan.RemoveErrorHandler(_inviteErrorMessageCreator);

    public void ShowMessagePopup(LocaleTextContext title, LocaleTextContext message, MessageBox.ButtonLayoutMode buttonMode, Action<MessageBox.ButtonResult>? callback, Func<bool>? isStillTrue = null,
        MessageBox.ButtonColorMode colours = MessageBox.ButtonColorMode.NavyGreen)
    {
        var box = MessageBoxContext.Message(title, message);
        (box.ButtonMode, box.TruncateDecimals, box.ButtonColorMode, box.IsStillTrue) = (buttonMode, false, colours, isStillTrue);
        MessageBox.Show(box, callback ?? (static _ => { }));
    }

    /// <summary>The bank can't pay for what the player wants: leads whoever may give something there.</summary>
    public void OfferToGive(LocaleTextContext advice)
    {
        var box = MessageBoxContext.Message(AllianceStarbaseManager.Instance.Texts.PoorBankTitleContext, advice);
        if (HasPermissionToPerformAction(AlliancePermission.Contribute))
        {
            box.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
            box.CustomButtonLeftKey = new GenericButtonContext(box.CancelContext) { AppearanceType = ButtonAppearanceType.Secondary };
            box.CustomButtonRightKey = new GenericButtonContext(box.OKContext) { MainTextContext = Texts.GiveToBankContext };
        }

        box.Ask(static () =>
        {
            ScreenManager.HideDialogs();
            SectionID.Alliance_Contribution.Enter();
        });
    }

    public static Action<MessageBox.ButtonResult> YesNoCallback(Action? yes, Action? no) => answer =>
    {
        if (answer is MessageBox.ButtonResult.Confirm or MessageBox.ButtonResult.Yes)
            yes?.Invoke();
        else if (answer is MessageBox.ButtonResult.Cancel or MessageBox.ButtonResult.No)
            no?.Invoke();
    };

    /// <summary>Without a clear answer nobody knows whether it was done: the game says that it has to catch up, and then shows it.</summary>
    /// <param name="explain">Says what a refusal means.</param>
    public static void ShowFailure(GSError? error, Action explain)
    {
        if (error is null or { Type: GSError.ErrorType.SERVER })
            explain();
        else if (GsErrorHandler.CanShow())
            error.Show();
    }

    /// <param name="editing">It stands already.</param>
    public void ShowAllianceCreationFailedPopup(int errorCode, bool editing) => ShowMessagePopup(Texts.ErrorTitleLocale, errorCode switch
    {
        1 or 2 or 3 => new LocaleTextContext(Texts.AllianceFieldValidationErrorContext) { IdentifierParameters = [errorCode] },
        26 => Texts.AllianceCreationTooEarlyContext,
        27 => Texts.AllianceCreationFailedContext,
        _ => editing ? Texts.EditErrorDescriptionLocaleContext : Texts.CreationErrorDescriptionLocaleContext
    }, MessageBox.ButtonLayoutMode.Ok, null);

    public void ShowTransferLeadershipPopup(string userId, string name) =>
        Ask(userId, AlliancePermission.TransferLeader, Texts.TransferLeadershipTitleLocale, Texts.TransferLeadershipDescriptionLocale, callbacks => Service?.TransferLeadership(userId, callbacks), _ => [name]);

    public void ShowPromotePopup(string userId, long userCurrentRankId, string name) =>
        Ask(userId, AlliancePermission.Promote, Texts.PromoteMemberTitleLocale, Texts.PromoteMemberDescriptionLocale, callbacks => Service?.PromoteMember(userId, userCurrentRankId, callbacks), rank => [name, NameOfRank(rank - 1)]);

    public void ShowDemotePopup(string userId, long userCurrentRankId, string name) =>
        Ask(userId, AlliancePermission.Demote, Texts.DemoteMemberTitleLocale, Texts.DemoteMemberDescriptionLocale, callbacks => Service?.DemoteMember(userId, userCurrentRankId, callbacks), rank => [name, NameOfRank(rank + 1)]);

    public void ShowKickPopup(string userId, string name) =>
        Ask(userId, AlliancePermission.RemoveUser, Texts.KickMemberTitleLocale, Texts.KickMemberDescriptionLocale, callbacks => Service?.KickMember(userId, callbacks), _ => [name]);

    public void ShowDiscardChangesPopup() => ShowMessagePopup(Texts.DiscardChangesTitleLocale, Texts.DiscardChangesDescriptionLocale, MessageBox.ButtonLayoutMode.OkCancel,
        YesNoCallback(static () => SectionManager.GoBack(), null), colours: MessageBox.ButtonColorMode.BlueRed);

    /// <summary>What members of this rank are called: 0 leads, larger ones are lower.</summary>
    public string NameOfRank(long rank) => LocaleUtilities.Localize(new LocaleTextContext(Texts.MemberRankLocaleContext) { IdentifierParameters = [rank] }, false, false);

    /// <summary>Decides about each character that is typed into the name of an alliance; 0 refuses it. Keyboards have several kinds of spaces, names only one.</summary>
    public static Rune OnNameInputFieldValidate(string text, int charIndex, Rune addedChar) =>
        Rune.IsWhiteSpace(addedChar) ? new Rune(' ') : TextInputUtils.IsLetter(addedChar) || Rune.IsDigit(addedChar) ? addedChar : default;

    /// <inheritdoc cref="OnNameInputFieldValidate"/>
    public static Rune OnTagInputFieldValidate(string text, int charIndex, Rune addedChar) => TextInputUtils.IsLetter(addedChar) ? Rune.ToUpperInvariant(addedChar) : default;

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) => type == ActionType.View ? ActionStatus.Ready : throw Unsupported(type);

    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type != ActionType.View)
            throw Unsupported(type);
        OnClickAlliance();
        return true;
    }

    static NotSupportedException Unsupported(ActionType type) => new(string.Format(NotSupported, type));

    void FetchAndShow(long allianceId, Action<AllianceProfile> show)
    {
        if (Service != null)
            FetchAllianceProfile(allianceId, ScreenManager.Await().Then(show));
    }

    /// <summary>The question goes when that member does or has another rank, and when the player may no longer decide it.</summary>
    void Ask(string userId, AlliancePermission permission, LocaleTextContext title, LocaleTextContext text, Action<CallbackContainer<AllianceProfile>> send, Func<long, object[]> words)
    {
        if (!TryGetLocalProfileMember(userId, out var member))
            return;

        var rank = member.Rank;
        ShowMessagePopup(title, new LocaleTextContext(text) { TextParameters = words(rank) }, MessageBox.ButtonLayoutMode.OkCancel, YesNoCallback(() =>
        {
            var waiting = ScreenManager.Await();
            send(new CallbackContainer<AllianceProfile>(_ => waiting.End(), _ => waiting.End()));
        }, null), () => TryGetLocalProfileMember(userId, out var now) && now.Rank == rank && HasPermissionToPerformAction(permission, GetLocalAllianceProfile()),
            permission == AlliancePermission.RemoveUser || permission == AlliancePermission.TransferLeader ? MessageBox.ButtonColorMode.BlueRed : MessageBox.ButtonColorMode.NavyGreen);
    }

    /// <summary>Serves buttons that need an alliance: they offer to find one.</summary>
    public class JoinAllianceActionData : IActionData
    {
        static readonly ActionTypeMask ViewOnly = new ActionTypeMask() + ActionType.View;

        public ActionTypeMask SupportedActions => ViewOnly;
        public ActionTypeMask EnabledActions => ViewOnly;
        public Domain Domain { get; set; } = Domain.Alliances;
        public long Id { get; set; }
        public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

        public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Ready;
    }
}
