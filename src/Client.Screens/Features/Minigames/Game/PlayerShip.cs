/*
 * Sets up the effects of the player's ship, loads its hull if the stage names one, and then reacts
 * to hits and to the end of the game. The effects and the model arrive separately: the handle is
 * ready at once, and OnLoaded gives it the model later.
 */
namespace Vantro.Orvex.Minigames.Game;

/// <summary>The player's own ship, seen from behind: it smokes when its hull was hit, and bursts in a defeat.</summary>
public class PlayerShip : Behaviour
{
    const long NoSkin = -1;

    /// <summary>The enemy has 0.</summary>
    const long ShipId = 1;

    [Stored] Transform _holder;
    [Stored] ShipFxHandle _fxHandle;

    /// <summary>Plays its end.</summary>
    [Stored] AnimatorController _controller;

    SceneObject? _loader;
    AssetBundleResource? _resource;

    protected override void OnStarted()
    {
        MinigameEvents.ShipHealthPointsDepletedEvent += OnHullHit;
        MinigameEvents.GameOverEvent += OnGameOver;
        _fxHandle.SetupWithoutPlayerData(shipId: ShipId);
        // A stage without a hull of its own, or a hull without a resource, ends the setup here.
        // The events are already subscribed by then, so hits and defeat are still shown.
        if (MinigamesManager.Instance.StageLoader.CurrentLoadedStage is not { GameSettings.PlayerShip.Guid: > 0 and var hull } || !ShipCosmeticsUtils.TryGetShipResource(hull, NoSkin, out _resource))
            return;
        _loader = AssetBundleResource.CreateTrackerObject(nameof(PlayerShip));
        ShipAssetSpawner.RequestShipMeshSpawn(_resource, OnLoaded, _loader);
    }

    protected override void OnDestroyed()
    {
        // Null if no hull was requested.
        if (_loader != null)
            _loader.DestroyWithAssets();
    }

    void OnLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnLoaded;
        _fxHandle.SetModel(Instantiate((SceneObject)resource.LoadedResource!, _holder));
    }

    void OnHullHit(float damage, bool onPlayer)
    {
        // The handle gets the hull that is left, not the damage of this hit.
        if (onPlayer)
            _fxHandle.SetupWithoutPlayerData(health: GameManager.Instance.HeaderController.PlayerLife.HullLeft, shipId: ShipId);
    }

    void OnGameOver(bool win, int score, bool skipping)
    {
        // The end plays by itself as soon as the animator is added, so it is added only in a
        // defeat that was fought out.
        if (!win && !skipping)
            SceneObject.AddComponent<Animator>().Controller = _controller;
    }
}
