using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Chat;

// What the player can do about a line and about who wrote it.
public partial class ChatManager
{
    const string ReportedPlayersKey = "reported_players";
    const string ReportPrefix = "report_";
    const int MostReports = 5;

    static readonly ActionTypeMask SupportedActions =
        new ActionTypeMask() + ActionType.Chat + ActionType.Add + ActionType.Remove + ActionType.Report + ActionType.View + ActionType.Copy;

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) =>
        target == null ? ActionStatus.Unknown : SupportedActions.Contains(type) ? ActionStatus.Ready : ActionStatus.Unsupported;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target != null && (target.Domain == Domain.Poi || target.Domain == Domain.Bookmarks))
            return BookmarksManager.Instance.RequestAction(target, type, index, costs, behaviourMask, callback);
        if (target is not Message message)
            return false;

        if (type == ActionType.Add)
            ShowBlockedUserPopup(message);
        else if (type == ActionType.Remove)
            return UnmuteUserInternal(message.SenderId);
        else if (type == ActionType.Report)
            ShowReportUserPopup(message);
        else if (type == ActionType.Copy)
            CopyMessage(message);
        else if (type == ActionType.View)
            PlayerProfileManager.Instance.ShowPlayerProfile(message.SenderId, message.SenderName);
        else if (type == ActionType.Chat)
            return OpenUserChannel(message);
        else
            return false;
        return true;
    }

    public bool IsPlayerBlocked(string? userId) => Service?.GetMutedPlayersGroup().Contains(userId!) == true;

    public bool IsPlayerBlocked(UserProfile? profile) => IsPlayerBlocked(profile?.UserId);

    public List<UserProfile> GetMutedPlayers() => Profiles.GetUserProfiles(Service?.GetMutedPlayersGroup() ?? []);

    public void MuteUser(string? userID, CallbackContainer<string> callback)
    {
        if (string.IsNullOrEmpty(userID))
            Debug.LogError("[CHAT MANAGER] Impossible to mute user: missing user ID.");
        else
            Service?.MutePlayer(userID, callback);
    }

    /// <summary>Mutes a player. Leads to the list of all who are muted, unless the player has gone elsewhere before the answer came.</summary>
    public void MuteUser(UserProfile? profile)
    {
        var section = SectionManager.Current;
        MuteUser(profile?.UserId, new CallbackContainer<string>(_ =>
        {
            if (section.IsCurrent)
                SectionID.Chat_Block.Enter();
        }, static error => error.Show()));
    }

    public void UnmuteUser(UserProfile? profile) => UnmuteUserInternal(profile?.UserId);

    public void CopyMessage(Message? message)
    {
        if (message == null)
            Debug.LogError("[CHAT MANAGER] Missing message instance to copy on the clipboard.");
        else
            Clipboard.Text = message.RawText;
    }

    public string GetCopiedMessage() => Clipboard.Text;

    public bool OpenUserChannel(Message message)
    {
        if (Profiles.GetUserProfile(message.SenderId, message.SenderName, false) is not { } profile)
            return false;
        OpenUserChannel(profile.UserId, profile.Name, profile.HasAlliance ? profile.Tag : message.SenderAlliance);
        return true;
    }

    bool UnmuteUserInternal(string? userID)
    {
        if (string.IsNullOrEmpty(userID))
        {
            Debug.LogError("[CHAT MANAGER] Impossible to unmute user: missing user ID.");
            return false;
        }

        Service?.UnmutePlayer(userID, new CallbackContainer<string>(null, static error => error.Show()));
        return true;
    }

    void ShowBlockedUserPopup(Message message) =>
        Ask(_chatLocaleSettings.BlockUserTitleContext, _chatLocaleSettings.ShouldBlockUserContext, message, () => MuteUser(message.SenderProfile));

    void ShowReportUserPopup(Message message) =>
        Ask(_chatLocaleSettings.ReportUserTitleContext, _chatLocaleSettings.ReportUserDescriptionContext, message, () => ReportPlayer(message));

    void Ask(LocaleTextContext title, LocaleTextContext description, Message message, Action onConfirm)
    {
        var box = MessageBoxContext.Message(title, new LocaleTextContext(description) { TextParameters = [NameOf(message.SenderProfile)], ForceLocalizeParams = true });
        box.ButtonMode = MessageBox.ButtonLayoutMode.OkCancel;
        box.Ask(onConfirm);
    }

    /// <summary>The player's name, after the tag of the alliance.</summary>
    internal LocaleTextContext NameOf(UserProfile? profile) => string.IsNullOrEmpty(profile?.Tag)
        ? new LocaleTextContext(_chatLocaleSettings.PlayerNameContext) { TextParameters = [profile?.Name ?? ""] }
        : new LocaleTextContext(_chatLocaleSettings.PlayerNameWithAllianceTagContext) { TextParameters = [profile.Tag, profile.Name] };

    /// <summary>Tells the publisher. More than a few complaints about one player say nothing new.</summary>
    void ReportPlayer(Message message)
    {
        var preferences = PersistentPrefsManager.Instance;
        var count = preferences.GetInt(ReportPrefix + message.SenderId, 0, true);
        if (count >= MostReports || Profiles.GetLocalUserProfile() is not { } reporter)
            return;

        long.TryParse(message.MessageId, NumberStyles.None, CultureInfo.InvariantCulture, out var messageId);
        Hub.AnalyticsSystem.TrackReportPlayer(AnalyticsTarget.Halvane, DateTimeUtils.ToUnix(DateTimeUtils.UtcNow), reporter.GameworldId, messageId, message.RawText,
            message.ChannelID, reporter.UserId, reporter.Name, message.SenderId, message.SenderName);
        preferences.SetInt(ReportPrefix + message.SenderId, count + 1, true);

        var reported = preferences.GetString(ReportedPlayersKey, "", true).Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (!reported.Contains(message.SenderId))
            preferences.SetString(ReportedPlayersKey, string.Join(',', [.. reported, message.SenderId]), true);
    }
}
