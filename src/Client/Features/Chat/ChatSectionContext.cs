using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>What the chat's screens show just now. They share one, and the section that is entered fills it anew.</summary>
public class ChatSectionContext : IOwnedContext<IActionHandler>, ITabBar, IReactiveObservable
{
    static readonly PipTypeFilter[] Badges = [new(PipType.ChatGlobal), new(PipType.ChatAlliance), new(PipType.ChatPrivateList)];

    readonly ChatManager? _owner;
    readonly ChatChannelCategory[] _categories;
    readonly List<GenericButtonContext> _tabs;
    readonly Dictionary<string, string> _drafts = [];
    ChatChannelCategory _category;
    int _channelIndex;

    /// <summary>Made so for what shows a channel without tabs.</summary>
    public ChatSectionContext() => (_categories, _tabs) = ([], []);

    public ChatSectionContext(ChatManager owner, ChatChannelCategory[] categories, ChatLocaleSettings settings)
    {
        (_owner, _categories) = (owner, categories);
        _tabs = categories.Select((_, i) => new GenericButtonContext
        {
            OverrideLabelConfiguration = true,
            LayoutType = ButtonLayoutType.LabelOnly,
            MainTextContext = settings.ChannelDisplayLocaleContexts[i]
        }).ToList();
    }

    public static class DirtyFlagsConsts
    {
        public const int SELECTED_CHANNEL = 1;
        public const int MESSAGE_LIST = 2;
        public const int LAST_MESSAGE = 4;
        public const int LOADING_STATE = 8;
    }

    /// <summary>Tells of each change at once.</summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public ChatChannelCategory Category
    {
        get => _category;
        set
        {
            if (_category == value)
                return;
            _category = value;
            _channelIndex = Array.IndexOf(_categories, value);
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SELECTED_CHANNEL);
        }
    }

    /// <summary>The lines with which the list begins. Later ones come as <see cref="LastMessage"/>.</summary>
    public List<Message>? Messages { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.MESSAGE_LIST); }

    public Message? LastMessage { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LAST_MESSAGE); }

    public bool IsPreparingData { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.LOADING_STATE); }

    /// <summary>Empty for the list of private talks, and for the alliance of whoever has none.</summary>
    public string ChannelID { get; set; } = "";
    public bool HasAlliance { get; set; }

    /// <summary>A private talk says with whom.</summary>
    public bool ShowChannelHeader { get; set; }
    public string ChatPlayerId { get; set; } = "";
    public UserProfile? ChatUserProfile { get; set; }

    /// <summary>The private talks, the latest first; null elsewhere.</summary>
    public ChatChannel[]? ChatChannels { get; set; }
    public List<UserProfile> MutedPlayers { get; set; } = [];

    /// <summary>Stands in the field of the channel that opens next, whatever the player has begun to write there.</summary>
    public string OverrideInitialTextString { get; set; } = "";

    public bool ShowChannelList => ChannelID.Length == 0;
    public IActionHandler Owner => _owner!;
    public IList DataTabs => _tabs;
    public int Pip => 0;
    public PipTypeFilter[] Pips => Badges;
    public InputAction[]? ShortcutInputActions => null;

    public int SelectedTabIndex { get => _channelIndex; set => DirtyFlagsObservable.Set(ref _channelIndex, value, DirtyFlagsConsts.SELECTED_CHANNEL); }

    /// <summary>What the player has begun to write in a channel. Nobody else's channel shows it.</summary>
    public string TakeDraft(string channel)
    {
        var draft = OverrideInitialTextString.Length > 0 ? OverrideInitialTextString : _drafts.GetValueOrDefault(channel, "");
        OverrideInitialTextString = "";
        return draft;
    }

    public void KeepDraft(string channel, string text) => _drafts[channel] = text;
}
