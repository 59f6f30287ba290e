namespace Vantro.Client.Core;

/// <summary>What becomes of the file in memory when the server's arrives.</summary>
public enum MergeFileStrategy
{
    /// <summary>Keeps the later one of each section.</summary>
    SectionTimestamp,

    /// <summary>The server's replaces it, and nothing is saved before that.</summary>
    NoSaveBeforeLoad
}
