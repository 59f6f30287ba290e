namespace Vantro.Client.Tools;

/// <summary>Says what samples must have in common to be put together.</summary>
public interface ISampleKey;
