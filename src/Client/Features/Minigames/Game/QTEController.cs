/*
 * Loads the aiming dial of the player's weapons and leads it through each attack. Initialize loads
 * the prefabs and OnQteLoaded puts the dial into the scene, hidden. A chosen target opens it,
 * AttackArea reports the precision to OnAttackDone, and the hit that follows shows the damage and
 * starts CloseSoon. A tap beside the targets, another weapon, a pause or the end of the game
 * closes it sooner, all through OnCloseQTE. UnloadAssets gives back what Initialize loaded.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Opens the dial over what the player aims at, tells how good the aim was, and closes it again.</summary>
public class QTEController : CanvasController
{
    /// <summary>
    /// Hashes of the animator's parameters, which must bear these names there. Close is set as a
    /// bool and Precision as an integer; the others are triggers.
    /// </summary>
    static readonly int Show = NameHash.Of("Show");
    static readonly int Hide = NameHash.Of("Hide");
    static readonly int Hit = NameHash.Of("Hit");
    static readonly int Damage = NameHash.Of("Damage");
    static readonly int Destroyed = NameHash.Of("Destroyed");
    static readonly int Close = NameHash.Of("Close");
    static readonly int Precision = NameHash.Of("Precision");

    /// <summary>What the dial's words need above the middle of a mark, with the clock and the enemy's countdown over them.</summary>
    const float RoomAbove = 510;

    [Stored] Animator _animator;
    [Stored] Transform _qteContainer;
    [Stored] RectTransform _infoContainer;
    [Stored] CanvasGroup _infoCanvasGroup;
    [Stored] TextLocalizer _precisionText;
    [Stored] TextLocalizer _damageText;

    /// <summary>
    /// Holds every resource that was asked for, loaded or not, so that UnloadAssets can release
    /// them all.
    /// </summary>
    readonly List<AssetBundleResource> _activeQteResources = [];
    /// <summary>
    /// Null until a dial has loaded and again after UnloadAssets, so whoever uses it has to ask
    /// first.
    /// </summary>
    AttackArea? _qte;
    SceneObject? _activeQteObject;
    WeaponSettings? _currentLoadedWeapon;
    Routine? _closing;

    /// <summary>Seconds from a shot on; 0 before the first.</summary>
    public float QTEWaitTime { get; private set; }

    protected override void OnStarted()
    {
        MinigameEvents.AimTargetSelectedEvent += OnTargetSelected;
        MinigameEvents.ScreenTouchedEvent += OnCloseQTE;
        MinigameEvents.GameOverEvent += OnGameOver;
        MinigameEvents.GamePausedEvent += OnGamePaused;
        MinigameEvents.TargetHitStartedEvent += OnTargetHitStarted;
        MinigameEvents.WeaponSelectedEvent += OnWeaponSelected;
    }

    protected override void OnDestroyed()
    {
        UnloadAssets();
    }

    public override void Initialize(StageSettings stageSettings)
    {
        _settings = stageSettings;
        var ship = stageSettings.GameSettings.PlayerShip;
        // When all weapons share a dial only the first is loaded, which needs at least one weapon
        // in the list: GetRange(0, 1) throws on an empty one.
        foreach (var weapon in ship.UsesSameQTE ? ship.Weapons.GetRange(0, 1) : ship.Weapons)
        {
            // Passes over weapons without QTE settings and those whose prefab name is null or has
            // no characters.
            if (weapon.QTESettings is not { QTEHudPrefab.Length: > 0 })
                continue;
            // Set before loading, because OnQteLoaded reads it and may be called a few lines
            // below.
            _currentLoadedWeapon = weapon;
            var dial = AssetBundleResource.GenerateAssetBundleResource(weapon.QTESettings.QTEHudPrefab);
            dial.Load<SceneObject>(SceneObject);
            // A dial that is there already is used at once; otherwise the event brings it later.
            if (dial.IsLoaded)
                OnQteLoaded(dial);
            else
                dial.DidCompleteLoadEvent += OnQteLoaded;
            _activeQteResources.Add(dial);
        }
    }

    /// <summary>Fires now.</summary>
    public void ExecuteAttack()
    {
        if (_qte != null)
            _qte.ExecuteAttack();
    }

    public void ResetAttack()
    {
        if (_qte != null)
            _qte.ResetAttack();
    }

    public void UnloadAssets()
    {
        if (_qte != null)
            _qte.OnAttackDoneEvent -= OnAttackDone;
        (_qte, _activeQteObject, _currentLoadedWeapon) = (null, null, null);
        foreach (var dial in _activeQteResources)
        {
            // A dial that is still loading would otherwise arrive after the unloading and be put
            // into the scene.
            dial.DidCompleteLoadEvent -= OnQteLoaded;
            dial.Release(true);
        }

        // Emptied, so that a second call doesn't release anything twice.
        _activeQteResources.Clear();
    }

    /// <summary>The last one to come is used.</summary>
    void OnQteLoaded(AssetBundleResource dial)
    {
        dial.DidCompleteLoadEvent -= OnQteLoaded;
        // With two dials the second replaces the first, whose listener and object have to go, or
        // both would report attacks.
        if (_qte != null)
            _qte.OnAttackDoneEvent -= OnAttackDone;
        Destroy(_activeQteObject);
        _activeQteObject = Instantiate((SceneObject)dial.LoadedResource!, _qteContainer);
        _qte = _activeQteObject.GetComponent<AttackArea>()!;
        _qte.OnAttackDoneEvent += OnAttackDone;
        _qte.Initialize(_currentLoadedWeapon!.QTESettings!);
        SetVisibility(false, false);
    }

    void OnTargetSelected(RectTransform targetTransform, int id)
    {
        // While the chosen weapon cools down a target can be tapped, but no dial opens.
        if (_qte == null || GameManager.Instance.WeaponsController.IsSelectedWeaponOnCooldown())
            return;

        _animator.SetBoolSafe(Close, true);
        // Both are moved before TellBesideTheClock, which judges the height by the new position.
        _infoContainer.Position = _qteContainer.Position = targetTransform.Position;
        TellBesideTheClock();
        _qte.ResetAngle();
        _qte.SetInteractable(true);
        SetVisibility(true, false);
        // A Hide left over from the last closing could otherwise take effect after Show and hide
        // the dial again.
        _animator.ResetTriggerSafe(Hide);
        _animator.SetTriggerSafe(Show);
    }

    /// <summary>Says it below a mark that is too high for it.</summary>
    void TellBesideTheClock()
    {
        // Takes the smaller of the pivot and its mirror image, so the result doesn't depend on the
        // last call: 0.2 gives 0.2, and after a high mark has turned it to 0.8, Min(0.8, 0.2)
        // gives 0.2 again.
        var (x, y) = (_infoContainer.Pivot.X, MathF.Min(_infoContainer.Pivot.Y, 1 - _infoContainer.Pivot.Y));
        // In a parent 1920 high the limit is 1410: a mark at 1500 is too high, and the larger
        // pivot moves the words below it.
        var isHigh = _infoContainer.AnchoredPosition.Y > ((RectTransform)_infoContainer.Parent!).Rect.Size.Y - RoomAbove;
        _infoContainer.Pivot = new Vector2(x, isHigh ? 1 - y : y);
    }

    void OnTargetHitStarted(int targetId, float damage, bool destroyed)
    {
        // A second hit starts the countdown anew; the old one would close the dial too early.
        StopRoutine(_closing);
        _closing = StartRoutine(CloseSoon());
        _damageText.SetTextParameters(damage);
        _animator.SetTriggerSafe(Hit);
        _animator.SetTriggerSafe(destroyed ? Destroyed : Damage);
    }

    void OnAttackDone(AttackPrecision precision)
    {
        _animator.SetBoolSafe(Close, false);
        _precisionText.SetIdentifierParams((int)precision);
        _animator.SetIntegerSafe(Precision, (int)precision);

        var analytics = MinigamesManager.Instance.MinigamesAnalyticsHelper;
        // The attack is counted for the weapon in use at this moment.
        var weapon = GameManager.Instance.WeaponsController.IsLightWeaponInUse() ? analytics.LightWeaponContext : analytics.HeavyWeaponContext;
        switch (precision)
        {
            case AttackPrecision.Miss: weapon.AddMissedHit(); break;
            case AttackPrecision.Bad: weapon.AddBadHit(); break;
            case AttackPrecision.Good: weapon.AddGoodHit(); break;
            case AttackPrecision.Perfect: weapon.AddPerfectHit(); break;
            default: Debug.LogError("QTE precision value incorrectly set"); break;
        }
    }

    IEnumerator CloseSoon()
    {
        QTEWaitTime = _currentLoadedWeapon!.QTESettings!.WaitTimeToClose;
        yield return QTEWaitTime;
        // Cleared before closing, as OnCloseQTE stops whatever is held here, and that would be
        // this very routine.
        _closing = null;
        OnCloseQTE();
    }

    void OnCloseQTE()
    {
        // Stopped, or it would close the next one in place of this.
        StopRoutine(_closing);
        _closing = null;
        if (_qte == null)
            return;
        // Runs even if the dial is already closed, since weapon changes and taps come at any time.
        _qte.ResetAttack();
        _qte.SetInteractable(false);
        _animator.SetBoolSafe(Close, false);
        _animator.ResetTriggerSafe(Show);
        _animator.SetTriggerSafe(Hide);
    }

    void OnWeaponSelected(Weapon weapon) => OnCloseQTE();
    void OnGameOver(bool win, int score, bool skipping) => OnCloseQTE();

    void OnGamePaused(bool isPaused)
    {
        // The pause gives up the aim: going on makes words and container visible again, but the
        // target has to be chosen anew.
        if (isPaused)
            OnCloseQTE();
        _infoCanvasGroup.Alpha = isPaused ? 0 : 1;
        _qteContainer.SceneObject.SetActive(!isPaused);
    }
}
