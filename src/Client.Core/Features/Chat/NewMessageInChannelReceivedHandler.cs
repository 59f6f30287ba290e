namespace Vantro.OrvexPlatform.Services;

/// <summary>Hears that something was said in a channel.</summary>
public delegate void NewMessageInChannelReceivedHandler(string channelID);
