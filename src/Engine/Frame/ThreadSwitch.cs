namespace Vantro.Engine;

/// <summary>Yielded by a routine to go on elsewhere.</summary>
public enum ThreadSwitch
{
    /// <summary>The steps that follow run on a worker.</summary>
    ToWorker,

    /// <summary>The steps that follow run on the main thread again.</summary>
    ToMain,
}
