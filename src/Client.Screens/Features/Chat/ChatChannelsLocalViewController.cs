using System;

namespace Vantro.Orvex.Chat;

/// <summary>The player's private talks, the latest first.</summary>
public class ChatChannelsLocalViewController : LocalViewController<ChatSectionContext, ChatChannel[]>
{
    /// <summary>As many talks leave room for a picture below them.</summary>
    const int Few = 3;

    [Stored] DynamicListContainer _channelList;

    /// <summary>Says that there are none.</summary>
    [Stored] SceneObject _none;

    /// <summary>Says how to begin another one.</summary>
    [Stored] SceneObject _few;

    public Action<string>? OnChannelSelected { get; set; }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        _channelList.ClearAndGenerateContents(provider, localContext);
        _none.SetActive(localContext.Length == 0);
        _few.SetActive(localContext.Length is > 0 and <= Few);
        foreach (var channel in localContext)
            channel.OnChannelClick += Select;
    }

    public override void ReleaseDataContext()
    {
        foreach (var channel in localContext ?? [])
            channel.OnChannelClick -= Select;
        base.ReleaseDataContext();
    }

    void Select(string channel) => OnChannelSelected?.Invoke(channel);
}
