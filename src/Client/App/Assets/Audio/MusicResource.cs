using System;
using System.Collections;
using System.Linq;

namespace Vantro.Client.Audio;

/// <summary>Brings the notes of a piece of music, and of all parts below it, when it is to be played.</summary>
public class MusicResource : Behaviour
{
    /// <summary>May be empty, for a piece that is always there or only groups others.</summary>
    [Stored(Optional = true)] AssetBundleResource _resource = new();

    MusicResource[] _children = [];
    AudioComponent? _middlewareComponent;
    AudioSound? _middlewareAudioComponent;
    Routine? _loadRoutine;
    int _refCount;

    public AssetBundleResource Resource => _resource;

    /// <summary>Plays or still fades out.</summary>
    public bool IsActive => _middlewareComponent != null && _middlewareComponent.IsActive;

    public bool IsLoaded => !_resource.IsEmpty && _resource.LoadedResource is SoundPatch notes && IsReady(notes);
    public bool IsLoading => !_resource.IsEmpty && _loadRoutine != null;

    /// <summary>Loads all pieces, which may be on their way for somebody else already. One that can't be had doesn't keep the others waiting.</summary>
    /// <param name="onLoadComplete">May be null.</param>
    public void LoadAndAttachAll(Action<MusicResource> onLoadComplete)
    {
        foreach (var part in _children)
        {
            if (part == null || part._resource.IsEmpty || part.IsLoading)
                continue;
            if (!part.IsLoaded)
                part._loadRoutine = part.StartRoutine(part.LoadResourceAndAudioClip());
            else if (part._middlewareAudioComponent != null && part._middlewareAudioComponent.Sound == null)
                part.Attach(part._resource.LoadedResource as SoundPatch);
        }

        if (_children.Any(static part => part != null && part.IsLoading))
            this.StartRoutine(WaitForAll(onLoadComplete));
        else
            onLoadComplete?.Invoke(this);
    }

    public void UnloadAndDetachAll()
    {
        foreach (var part in _children)
            if (part != null)
                part.Release();
    }

    public void Attach(SoundPatch? clip)
    {
        if (clip == null)
            return;

        _refCount++;
        if (_middlewareAudioComponent != null)
            _middlewareAudioComponent.Sound = clip;
    }

    public void Release()
    {
        if (_resource.IsEmpty)
            return;

        _refCount = Math.Max(0, _refCount - 1);
        if (_middlewareAudioComponent != null)
            _middlewareAudioComponent.Sound = null;
        if (_refCount == 0 && _resource.IsLoaded)
            _resource.Release(true);
    }

    protected override void OnCreated()
    {
        _children = [.. SceneObject.GetComponentsInChildren<MusicResource>(true)];
        _middlewareComponent = GetComponent<AudioComponent>();
        _middlewareAudioComponent = GetComponent<AudioSound>();
    }

    protected override void OnDestroyed() => Release();

    /// <summary>Music is played from its notes; of other sounds the samples are made first.</summary>
    static bool IsReady(SoundPatch notes) => notes.IsMusic || notes.Clip != null;

    IEnumerator WaitForAll(Action<MusicResource> onLoadComplete)
    {
        while (_children.Any(static part => part != null && part.IsLoading))
            yield return null;
        onLoadComplete?.Invoke(this);
    }

    IEnumerator LoadResourceAndAudioClip()
    {
        // The first step runs before the caller has the routine.
        yield return null;
        yield return WaitForLoadedResource.LoadAndWait(_resource, this, bootStrapLoad: Hub.AssetBundles.AssetBundleManager.AssetBundleMasterIndexObject == null);
        if (_resource.LoadedResource is SoundPatch notes)
        {
            notes.Prepare();
            while (!IsReady(notes))
                yield return null;
            Attach(notes);
        }
        else if (!_resource.IsLoaded)
            Debug.LogErrorFormat("MusicResource:LoadResourceAndAudioClip() Failed to load ABR with GUID: {0}", _resource.Guid);
        else
            Debug.LogErrorFormat("MusicResource:LoadResourceAndAudioClip() Tried to load something other than a AudioClip ({0})", _resource.LoadedResource.GetType().Name);
        _loadRoutine = null;
    }
}
