using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

// What the alliance says, and how one gets into it.
public partial class AllianceMainViewController
{
    /// <summary>What members read; others read the slogan there.</summary>
    [Stored] TextLocalizer _announcementText;
    [Stored] GenericButtonWidget _editAnnouncementButton;
    [Stored] LocaleTextContext _announcementTitleLocaleContext = new();
    [Stored] LocaleTextContext _announcementPromptLocaleContext = new();
    [Stored] GenericLoadAndShowUI _inputFieldPopup;

    [Stored] Button _chatButton;

    /// <summary>The last lines of the chat, the older one first.</summary>
    [Stored] TextLocalizer[] _chatDisplayText = [];
    [Stored] ChatLocaleSettings _chatLocaleSettings;

    readonly LocaleTextContext _noAnnouncement = new("alliances_no_annoucement", "alliances");
    readonly LocaleTextContext _noLines = new("chat_quiet", "alliances");
    CachedService<ChatService> _chatService;
    string _chatChannelName = "";

    void ShowAnnouncement()
    {
        _editAnnouncementButton.SceneObject.SetActive(Manager.HasPermissionToPerformAction(AlliancePermission.ChangeSettings, Profile));
        _announcementText.SetContext(string.IsNullOrEmpty(Profile!.Announcement) ? _noAnnouncement : new LocaleTextContext(_plain) { TextParameters = [new Verbatim(Profile.Announcement)] });
    }

    void OnEditAnnouncementClicked()
    {
        var context = m_context!;
        _inputFieldPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
        {
            TitleLocaleContext = _announcementTitleLocaleContext,
            PlaceHolderText = LocaleUtilities.Localize(_announcementPromptLocaleContext, false, false),
            InputText = context.UntakenAnnouncement ?? Profile!.Announcement ?? "",
            IsMultiLine = true,
            CharacterLimit = Manager.GetAllianceConfig()?.AnnouncementSizeLimit ?? Manager.Texts.AnnouncementFallbackCharacterLimit,
            OnConfirmed = text =>
            {
                context.UntakenAnnouncement = text;
                Manager.UpdateAllianceProfile(changed => changed.Announcement = text, new CallbackContainer<AllianceProfile>(_ =>
                {
                    context.UntakenAnnouncement = null;
                    if (IsSelfAlliance)
                        ShowAnnouncement();
                }, static error => AllianceManager.ShowFailure(error, () => Manager.ShowAllianceCreationFailedPopup((int)(error?.Code ?? 0), editing: true))));
            }
        });
    }

    /// <summary>Only the chat of the player's own alliance can be heard.</summary>
    void ListenToChat()
    {
        StopListening();
        if (!IsSelfAlliance)
            return;
        _chatChannelName = Chat.GetAllianceChannelName(Profile!.Id);
        Chat.RegisterChannelMessages(_chatChannelName, OnMessage);
        ShowLines();
    }

    void StopListening()
    {
        if (_chatChannelName != "")
            Chat.UnregisterChannelMessages(_chatChannelName, OnMessage);
        _chatChannelName = "";
    }

    void OnMessage(Message message) => ShowLines();

    void ShowLines()
    {
        var (channel, known) = (_chatChannelName, Chat.GetPreviewMessages(_chatChannelName, true));
        // Right after a start this device knows little of what was said.
        var isAsking = known.Count < _chatDisplayText.Length && _chatService.Service != null;
        Show(known, isAll: !isAsking);
        if (isAsking)
        {
            _chatService.Service!.GetPreviewMessages(channel, lines =>
            {
                if (this != null && channel == _chatChannelName && (lines.Count > known.Count || known.Count == 0))
                    Show(lines, isAll: true);
            });
        }
    }

    /// <param name="isAll">Nobody knows before that it is quiet.</param>
    void Show(IReadOnlyList<Message> lines, bool isAll)
    {
        for (var i = 0; i < _chatDisplayText.Length; i++)
            _chatDisplayText[i].SetContext(i < lines.Count ? LineOf(lines[i]) : i == 0 && isAll ? _noLines : new LocaleTextContext(_plain) { TextParameters = [""] });
    }

    LocaleTextContext LineOf(Message message)
    {
        var sender = message.IsAdmin ? LocaleUtilities.Localize(_chatLocaleSettings.AdminContext, false, false) : message.SenderProfile?.Name ?? PlainText.OfName(message.SenderName ?? "");
        return new LocaleTextContext(Manager.Texts.AllianceChatPreviewContext)
        {
            TextParameters = [Manager.Texts.AllianceChatPreviewPlayerColour.ToHex()[1..], sender, new Verbatim(Chat.GetPreviewText(message, message.RawText))]
        };
    }

    static void OnChatButtonClicked() => Chat.OpenChannel(ChatChannelCategory.Alliance, Chat.GetAllianceChannel()?.ChannelID);

    void OnJoinButtonClicked()
    {
        SemaphoreManager.RaiseSemaphore(_joinButton.SemaphoreButtonListener);
        Manager.JoinAlliance(Profile!, ScreenManager.Await().Then<AllianceProfile>(static _ =>
        {
            if (TutorialManager.IsBlockingInput)
                SectionID.Starbase_Exterior.Enter();
        }, profile =>
        {
            ReleaseLock();
            Chat.UpdateAllianceChannel(profile);
            FullRefresh();
        }, _ => ReleaseLock()));

        void ReleaseLock() => SemaphoreManager.ClearSemaphore(_joinButton.SemaphoreButtonListener);
    }
}
