namespace Vantro.Client.UI;

/// <summary>Whoever hands a context to a receiver: a screen, a list, a parent widget.</summary>
public interface IDataContextProvider
{
    /// <summary>A receiver asks to be let go.</summary>
    void ReleaseReceiver(IDataContextReceiver receiver)
    {
    }
}
