using System.Linq;

namespace Vantro.Orvex.Chat;

// What the player hasn't read yet.
public partial class ChatManager
{
    /// <summary>Told of each line of a channel in which the player takes part.</summary>
    public HubEvent<Message> PrivateMessageReceived;

    public int GetPipCountByChannelId(string? channelId) => Service?.GetPipCountByChannel(channelId!) ?? 0;

    public int GetGlobalChannelPipCount() => GetPipCountByChannelId(GetGlobalChannel()?.ChannelID);

    public int GetAllianceChannelPipCount() => GetPipCountByChannelId(GetAllianceChannel()?.ChannelID);

    public int GetPrivateChannelsPipCount() => _privateChannels.Sum(channel => GetPipCountByChannelId(channel.ChannelID));

    public void ClearPipByChannelId(string? channelId)
    {
        Service?.ClearNewPipByChannelId(channelId!);
        SetAlliancePip();
        SetPrivatePip();
    }

    public void ClearPrivateChannelsPipCount() => _privateChannels.ForEach(channel => ClearPipByChannelId(channel.ChannelID));

    public void SetAlliancePip() => PipType.ChatAlliance.SetCount(GetAllianceChannelPipCount());

    public void SetPrivatePip()
    {
        foreach (var channel in _privateChannels)
            channel.Pip = GetPipCountByChannelId(channel.ChannelID);
        PipType.ChatPrivateList.SetCount(GetPrivateChannelsPipCount());
    }

    void OnPlayerMuted(string player)
    {
        SetAlliancePip();
        SetPrivatePip();
    }

    void OnPipImportantMessageReceived(Message message)
    {
        if (message.ChannelID == _activeUIChannel)
            ClearPipByChannelId(message.ChannelID);
        else if (message.IsAlliance)
            SetAlliancePip();

        if (message.IsPrivate)
            TakePrivateMessage(message);
        PrivateMessageReceived.Raise(message);
    }

    /// <summary>The first words of somebody new begin a talk, once it is known who writes.</summary>
    void TakePrivateMessage(Message message)
    {
        if (FindPrivateChannel(message.ChannelID) != null)
        {
            SetLastMessage(message.ChannelID, message);
            SetPrivatePip();
            return;
        }

        var other = Profiles.GetUserProfile(message.GetPrivateChannelUserID(), message.IsPlayer ? null : message.SenderName, false);
        if (message.IsAdmin || other == null)
            Begin();
        else
            other.MakeSureUpdated(Begin);

        void Begin()
        {
            if (!_initDone)
                return;
            AddPrivateChatChannel(message.ChannelID, other?.Name, message, true);
            SetPrivatePip();
        }
    }
}
