namespace Vantro.Engine;

/// <summary>Something a routine can yield; it is asked once a frame.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}
