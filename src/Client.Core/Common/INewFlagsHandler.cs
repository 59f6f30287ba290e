namespace Vantro.Client.Core;

/// <summary>A store of what the player has not looked at yet, as the server connections hand it on.</summary>
public interface INewFlagsHandler
{
}
