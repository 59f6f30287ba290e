namespace Vantro.Orvex.PlayerAvatars;

/// <summary>What portraits and frames are called, and what the button says that puts them on.</summary>
public class PlayerAvatarLocaleSettings : SettingsAsset
{
    const string PlayerAvatarCategory = "player_avatars";

    [Stored] LocaleTextContext _avatarNameTemplate = Text("avatar_name_{0}");
    [Stored] LocaleTextContext _avatarDescriptionTemplate = Text("avatar_description_{0}");
    [Stored] LocaleTextContext _frameNameTemplate = Text("frame_name_{0}");
    [Stored] LocaleTextContext _frameDescriptionTemplate = Text("frame_description_{0}");
    [Stored] LocaleTextContext _rarityTemplate = new("rarity_{0}", "inventory") { OverrideBaseIdentifier = true };
    [Stored] GenericButtonContext _currentButtonContext = Button("equip_button_current", false);
    [Stored] GenericButtonContext _lockedButtonContext = Button("equip_button_locked", false);
    [Stored] GenericButtonContext _equipButtonContext = Button("equip_button_new", true);

    public LocaleTextContext AvatarNameTemplate => _avatarNameTemplate;
    public LocaleTextContext AvatarDescriptionTemplate => _avatarDescriptionTemplate;
    public LocaleTextContext FrameNameTemplate => _frameNameTemplate;
    public LocaleTextContext FrameDescriptionTemplate => _frameDescriptionTemplate;
    public LocaleTextContext RarityTemplate => _rarityTemplate;
    public GenericButtonContext CurrentButtonContext => _currentButtonContext;
    public GenericButtonContext LockedButtonContext => _lockedButtonContext;
    public GenericButtonContext EquipButtonContext => _equipButtonContext;

    static LocaleTextContext Text(string identifier) => new(identifier, PlayerAvatarCategory) { OverrideBaseIdentifier = true };
    static GenericButtonContext Button(string identifier, bool interactable) => new() { OverrideLabelConfiguration = true, MainTextContext = Text(identifier), Interactable = interactable };
}
