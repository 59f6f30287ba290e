using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>
/// The channels in which the player talks: one for everybody on the server, one for the alliance, and one with each player who has written or
/// been written to.
/// </summary>
public partial class ChatManager : MonoSingleton<ChatManager>, IActionHandler
{
    const int PrivateChannelIcon = 3;

    [Stored] ChatLocaleSettings _chatLocaleSettings;

    /// <summary>The channels that have a tab, in their order.</summary>
    [Stored] ChatChannelCategory[] _channelDisplayCategories = [ChatChannelCategory.Global, ChatChannelCategory.Alliance, ChatChannelCategory.Private];

    readonly List<ChatChannel> _privateChannels = [];
    CachedService<ChatService> _chatServiceCache;
    ChatChannel? _globalChannel;
    ChatChannel? _allianceChannel;
    ChatSectionContext? _mainContext;

    /// <summary>Whether the player is in the game. What was kept of the talks was read then.</summary>
    bool _initDone;

    // Null before the login has made the services.
    ChatService? Service => _chatServiceCache.Service;
    static UserProfileManager Profiles => UserProfileManager.Instance;

    protected override void Initialize() => Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Chat, this);

    protected override void Listen() => LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;

    protected override void OnFocused(bool focused)
    {
        if (!focused)
            Save();
    }

    protected override void OnApplicationPrepareReload()
    {
        Save();
        _initDone = false;
        (_globalChannel, _allianceChannel, _activeUIChannel) = (null, null, null);
        _privateChannels.Clear();
        KeepUnsentMessages();
        _mainContext = null;
        SelectedPrivateChannelId = "";
        LocalizationCacheDatabase.OnLanguageChanged -= OnLanguageChanged;
    }

    /// <summary>Null before the player is in the game.</summary>
    public ChatChannel? GetGlobalChannel() => _globalChannel;

    /// <summary>Null for whoever is in no alliance.</summary>
    public ChatChannel? GetAllianceChannel() => _allianceChannel;

    /// <summary>Private ones come with their last words, the latest talk first. Null for a kind that has no channels, or none yet.</summary>
    public ChatChannel[]? GetChannels(ChatChannelCategory category) => category switch
    {
        ChatChannelCategory.Global when _globalChannel != null => [_globalChannel],
        ChatChannelCategory.Alliance when _allianceChannel != null => [_allianceChannel],
        ChatChannelCategory.Private => SortedPrivateChannels(),
        _ => null
    };

    public ChatChannel? GetChannel(ChatChannelCategory category, string? channelID) => GetChannels(category)?.FirstOrDefault(channel => channel.ChannelID == channelID);

    public List<ChatChannel>? GetPrivateChannelsWithMessage() => _initDone ? [.. _privateChannels] : null;

    public ChatChannelCategory[] GetChannelCategories() => _channelDisplayCategories;

    public string GetAllianceChannelName(long allianceID) => Service?.GetAllianceChannelName(allianceID) ?? "";

    /// <summary>When something was said there last, in seconds since 1970.</summary>
    public long GetChannelLastModifiedDate(string channelID) => Service?.GetChannelLastModifiedDate(channelID) ?? 0;

    public void RegisterChannelMessages(string channelID, MessageReceivedHandler listener) => Service?.RegisterChannelMessages(channelID, listener);

    public void UnregisterChannelMessages(string channelID, MessageReceivedHandler listener) => Service?.UnregisterChannelMessages(channelID, listener);

    /// <summary>The player is in this alliance now.</summary>
    public void UpdateAllianceChannel(AllianceProfile? profile)
    {
        if (!_initDone || profile == null || Service is not { } service)
            return;

        var name = service.GetAllianceChannelName(profile.Id);
        if (_allianceChannel?.ChannelID != name)
            _allianceChannel = new ChatChannel { ChannelID = name };
        RegisterCurrentChannels();
    }

    /// <summary>The player is in no alliance any more, and hears nothing more of it.</summary>
    public void ResetAllianceChannels()
    {
        if (!_initDone)
            return;
        _allianceChannel = null;
        RegisterCurrentChannels();
        SetAlliancePip();
    }

    /// <summary>Tells the server again where the player listens.</summary>
    public void ForceSystemUpdate()
    {
        if (_initDone)
            RegisterCurrentChannels();
    }

    /// <summary>The one context of all screens of the chat.</summary>
    public T? GetSharedContext<T>() where T : class => (_mainContext ??= new ChatSectionContext(this, _channelDisplayCategories, _chatLocaleSettings)) as T;

    /// <summary>Forgets the talks that this device knows of.</summary>
    public void ClearCache()
    {
        UserPrefs.SetString(PrivateChannelsKey, "", true);
        UserPrefs.Save();
        Service?.ClearCache();
    }

    void OnGameSessionStarted()
    {
        if (_initDone || Service is not { } service)
            return;

        _initDone = true;
        service.SetLanguagePrefix(LanguageManager.Instance.SelectedLanguageCode.ToLowerInvariant());
        _globalChannel = new ChatChannel { ChannelID = service.GetGeneralChannelName() };
        if (LocalPlayer.AllianceId is not 0 and var alliance)
            _allianceChannel = new ChatChannel { ChannelID = service.GetAllianceChannelName(alliance) };
        RegisterCurrentChannels();
        LoadPrivateChannels();

        foreach (var kind in new[] { Message.PrivatePrefix, Message.GlobalPrefix, Message.AlliancePrefix })
            service.RegisterChannelPrefixMessages(kind, OnPipImportantMessageReceived);
        AllianceEvents.LocalAllianceSyncedEvent += UpdateAllianceChannel;
        AllianceEvents.AllianceJoinedEvent += UpdateAllianceChannel;
        AllianceEvents.AllianceLeftEvent += ResetAllianceChannels;
        AllianceEvents.AllianceKickedEvent += ResetAllianceChannels;
        ChatEvents.OnPlayerMutedEvent += OnPlayerMuted;
        LocalizationCacheDatabase.OnLanguageChanged += OnLanguageChanged;
        SetAlliancePip();
        SetPrivatePip();
    }

    void OnLanguageChanged(string language)
    {
        Service?.SetLanguagePrefix(language);
        Service?.ForgetHistory();
        ForceSystemUpdate();
    }

    void RegisterCurrentChannels()
    {
        if (Service is { } service && _globalChannel != null)
            service.JoinChannels(_allianceChannel == null
                ? [_globalChannel.ChannelID, service.GetLiveOpsChannelName()]
                : [_globalChannel.ChannelID, _allianceChannel.ChannelID, service.GetLiveOpsChannelName()]);
    }

    /// <summary>Not before it was read: an empty list would take the place of the one that is kept.</summary>
    void Save()
    {
        if (!_initDone)
            return;
        SavePrivateChannels();
        Service?.SaveLocalHistory();
    }
}
