using System;
using System.Collections.Generic;

/// <summary>The list of all singletons of the scenes, through which the end of a session reaches each of them.</summary>
public abstract class MonoSingleton : Behaviour
{
    static readonly List<MonoSingleton> s_singletons = new();

    HeardNews _heard;

    public static void PrepareAllForReload()
    {
        s_singletons.RemoveAll(static singleton => singleton == null);
        TellAll(static singleton => singleton.PrepareReload());
    }

    protected override void OnCreated()
    {
        s_singletons.RemoveAll(static singleton => singleton == null);
        s_singletons.Add(this);
    }

    protected override void OnQuit() => s_singletons.Remove(this);

    /// <summary>Joins what tells of the game, once it is set up.</summary>
    protected virtual void Listen()
    {
    }

    /// <summary>Called in <see cref="Listen"/>, <c>Hear</c> lasts until the session ends.</summary>
    protected sealed override void KeepHeard(IListeners joined, Delegate listener)
    {
        if (IsBeingEnabled)
            base.KeepHeard(joined, listener);
        else
            _heard.Keep(joined, listener);
    }

    /// <summary>The session is about to end, perhaps only when the player has read why: end what would be seen or heard meanwhile.</summary>
    protected virtual void OnApplicationPrepareReload()
    {
    }

    void PrepareReload()
    {
        _heard.Forget();
        OnApplicationPrepareReload();
    }

    /// <summary>Singletons may be added meanwhile. One that fails doesn't keep the others from their reload.</summary>
    static void TellAll(Action<MonoSingleton> step)
    {
        for (var i = 0; i < s_singletons.Count; i++)
        {
            if (s_singletons[i] == null)
                continue;

            try
            {
                step(s_singletons[i]);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception, s_singletons[i]);
            }
        }
    }
}
