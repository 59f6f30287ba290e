using System;

namespace Halvane;

/// <summary>A file that is wanted.</summary>
public record DownloadInfo(Action<byte[]> OnSuccess, Action OnFailure, string URL);
