namespace Halvane;

/// <summary>Has nothing to call: the package works by itself.</summary>
public interface IAttributionApi;
