namespace Vantro.OrvexPlatform.Services;

/// <summary>Hears what is said in a channel.</summary>
public delegate void MessageReceivedHandler(Message message);
