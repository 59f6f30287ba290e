using WeaponType = Vantro.Orvex.Minigames.WeaponSettings.WeaponType;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>The player's two weapons. One of them is always chosen.</summary>
public class WeaponsController : CanvasController
{
    static readonly int ChooseTargetShow = NameHash.Of("ChooseTargetShow");
    static readonly int ChooseTargetHide = NameHash.Of("ChooseTargetHide");

    [Stored] Weapon _lightWeapon;
    [Stored] Weapon _heavyWeapon;

    /// <summary>Shows and hides the words that ask for a target.</summary>
    [Stored] Animator _animator;
    [Stored] Transform _lightWeaponTextTransform;
    [Stored] Transform _heavyWeaponTextTransform;
    [Stored] SceneObject _chooseTargetTextParentGO;

    public Weapon SelectedWeapon { get => Late.Of(field); private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        SelectedWeapon = _lightWeapon;
    }

    protected override void OnStarted()
    {
        MinigameEvents.WeaponSelectedEvent += OnWeaponSelected;
        MinigameEvents.WeaponAlreadySelectedEvent += OnWeaponAlreadySelected;
        MinigameEvents.AimTargetSelectedEvent += OnTargetSelected;
        MinigameEvents.TargetHitStartedEvent += OnWeaponUsed;
        MinigameEvents.WeaponCooldownReadyEvent += OnWeaponCooldownReady;
    }

    public override void Initialize(StageSettings stageSettings)
    {
        base.Initialize(stageSettings);
        SelectedWeapon = _lightWeapon;
        SetupData();
    }

    public void SetupData()
    {
        foreach (var settings in _settings!.GameSettings.PlayerShip.Weapons)
            (settings.Type == _lightWeapon.Type ? _lightWeapon : _heavyWeapon).Initialize(settings);
    }

    public bool IsSelectedWeaponOnCooldown() => SelectedWeapon.IsWeaponOnCooldown();
    public bool IsLightWeaponInUse() => SelectedWeapon.Type == WeaponType.Light;
    public ProjectileSettings? GetPlayerProjectiles() => _settings!.GameSettings.PlayerShip.Weapons.Find(weapon => weapon.Type == SelectedWeapon.Type)?.ProjectileSettings;
    public void HideChooseTargetText() => _animator.SetTriggerSafe(ChooseTargetHide);

    void OnWeaponSelected(Weapon weapon)
    {
        SelectedWeapon = weapon;
        HideChooseTargetText();
        (weapon.Type == _lightWeapon.Type ? _heavyWeapon : _lightWeapon).DeselectWeapon();
    }

    void OnWeaponAlreadySelected(Weapon weapon)
    {
        if (weapon.IsWeaponOnCooldown())
            return;
        _chooseTargetTextParentGO.Transform.Position = (weapon.Type == WeaponType.Heavy ? _heavyWeaponTextTransform : _lightWeaponTextTransform).Position;
        _animator.SetTriggerSafe(ChooseTargetShow);
    }

    void OnTargetSelected(RectTransform targetTransform, int id) => HideChooseTargetText();

    void OnWeaponUsed(int targetId, float damage, bool destroyed)
    {
        SelectedWeapon.SetOnCooldown();
        _lightWeapon.ResetSelection();
        _heavyWeapon.ResetSelection();
    }

    void OnWeaponCooldownReady(CooldownTimer timer) => (timer == _lightWeapon.WeaponCooldownTimer ? _lightWeapon : _heavyWeapon).ResetSelection();
}
