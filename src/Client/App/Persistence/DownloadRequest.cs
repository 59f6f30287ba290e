using System;

namespace Vantro.Client.Core;

/// <summary>One picture on its way, for all who want it.</summary>
sealed class DownloadRequest
{
    public string Filename = "";
    public string Path = "";
    public Action<string, Texture>? OnSuccess;
    public Action? OnFail;
    public Action? OnTimeout;
    public bool KeepInCache;
    public bool Compressed;
    public ProgressData ProgressData { get; } = new();

    public void Add(Action<string, Texture> onSuccess, Action onFail, Action onTimeout)
    {
        OnSuccess += onSuccess;
        OnFail += onFail;
        OnTimeout += onTimeout;
    }

    public void Remove(Action<string, Texture> onSuccess, Action onFail, Action onTimeout)
    {
        OnSuccess -= onSuccess;
        OnFail -= onFail;
        OnTimeout -= onTimeout;
    }
}
