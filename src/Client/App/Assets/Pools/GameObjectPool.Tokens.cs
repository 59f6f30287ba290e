/*
 * Queues requests in _tokens, so that a caller can hold a token instead of asking again and again.
 * RequestAsset tries to serve it at once; otherwise ServeTokens, called at the end of OnUpdate,
 * hands out what has come back or been made since, oldest request first. ReturnAsset takes the
 * token out of the queue and passes its object on to the return by pool id.
 */
using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>Tokens: for whoever can wait until an object is free.</summary>
public partial class GameObjectPool
{
    readonly List<InstanceToken> _tokens = new();

    public IGameObjectToken RequestAsset(int poolId)
    {
        var token = new InstanceToken(poolId);
        if (Find(poolId, "GetAsset()") is not { } pool)
        {
            token.State = GameObjectTokenState.Invalid;
            return token;
        }

        _tokens.Add(token);
        token.State = GameObjectTokenState.Requested;
        Serve(token, pool);
        // A token that got nothing stays Requested while the pool can still grow. With 5 of 5 made
        // in a Fixed pool and none resting it becomes Unavailable, yet a later return still serves
        // it.
        if (pool.ShouldResize)
            Grow(pool);
        else if (token.State == GameObjectTokenState.Requested && pool.CannotResize)
            token.State = GameObjectTokenState.Unavailable;
        return token;
    }

    /// <summary>Ends the wait, or gives the object back. False when that was done before.</summary>
    public bool ReturnAsset(IGameObjectToken token, bool keepItemInPlace)
    {
        // Remove comes before the test of the state, so a token whose pool is gone leaves the
        // queue too.
        if (token is not InstanceToken own || !_tokens.Remove(own) || own.State < 0)
            return false;

        var (state, instance) = (own.State, own.Instance);
        (own.State, own.Instance) = (GameObjectTokenState.Returned, null);
        if (state != GameObjectTokenState.Allocated)
            return true;

        if (instance == null)
        {
            // At the end of the program the scenes go before those who have something of them.
            if (Loop.IsPlaying)
                Debug.LogErrorFormat("ReturnAsset() GameObjectPool is attempting to return an item with no instance with state {0} in PoolID: {1}", state, own.PoolId);
            return true;
        }

        ReturnAsset(own.PoolId, instance, keepItemInPlace);
        if (_pools.ContainsKey(own.PoolId))
            return true;

        own.State = GameObjectTokenState.Unknown;
        return false;
    }

    void ServeTokens()
    {
        foreach (var token in _tokens)
        {
            if (token.State is not (GameObjectTokenState.Requested or GameObjectTokenState.Unavailable))
                continue;

            // Unknown takes the token out of later rounds, so its missing pool isn't logged again
            // in each frame.
            if (Find(token.PoolId, "ReturnAsset()") is { } pool)
                Serve(token, pool);
            else
                token.State = GameObjectTokenState.Unknown;
        }
    }

    void Serve(InstanceToken token, GameObjectPoolHolder pool)
    {
        if (!TryTake(pool, out var asset))
            return;

        // Without this mark ReturnAsset would ignore the object later. Spawn is passed by, so no
        // component hears OnWillBeSpawned or OnSpawned.
        _instances[asset].Place = Place.HandedOut;
        (token.State, token.Instance) = (GameObjectTokenState.Allocated, asset);
    }

    sealed class InstanceToken(int poolId) : IGameObjectToken
    {
        public int PoolId => poolId;
        public GameObjectTokenState State { get; set; } = GameObjectTokenState.Unknown;
        public SceneObject? Instance { get; set; }
    }
}
