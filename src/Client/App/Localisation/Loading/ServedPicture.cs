using System;

namespace Vantro.Client.UI;

/// <summary>A picture that a server names by its file. One of the game's own stands there until it has come, and stays where there is none.</summary>
public class ServedPicture : Behaviour
{
    [Stored] ImageSelector _own;
    [Stored] ImageDownloader _fetched;

    string _ownName = "";

    /// <summary>A picture that can't be had, so that nobody asks for it again as long as the screen is open.</summary>
    string? _missing;

    /// <summary>The file has come, or has left the memory.</summary>
    public event Action? Changed;

    /// <summary>Tells the picture's name.</summary>
    public event Action<string>? Failed;

    public bool IsFetched { get; private set; }

    /// <summary>Servers have more than one word for none.</summary>
    public static bool IsFile(string? name) => name is not (null or "" or "None");

    /// <param name="file">As the server names it.</param>
    /// <param name="own">The identifier of the game's own; empty for none.</param>
    public void Show(string? file, string own)
    {
        _ownName = own;
        if (own != "")
            _own.OverrideBaseIdentifier(own);
        if (!IsFile(file))
        {
            _fetched.Clear();
            IsFetched = false;
        }
        else if (_fetched.CurrentPath != file && _missing != file)
        {
            IsFetched = false;
            _fetched.SetLiveOpsImageID(file!, clearFirst: true, keepInCache: true);
        }

        ShowOwn();
    }

    protected override void OnCreated()
    {
        _fetched.ImageLoadedEvent += () => Tell(true);
        _fetched.OnImageCacheRelease += () => Tell(false);
        _fetched.ImageLoadingFailedEvent += () =>
        {
            _missing = _fetched.CurrentPath;
            Failed?.Raise(_missing ?? "");
            Tell(false);
        };
    }

    protected override void OnEnabled() => _missing = null;

    void Tell(bool isFetched)
    {
        IsFetched = isFetched;
        ShowOwn();
        Changed?.Raise();
    }

    void ShowOwn() => _own.SceneObject.SetActive(_ownName != "" && !IsFetched);
}
