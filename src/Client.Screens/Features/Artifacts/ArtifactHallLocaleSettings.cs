namespace Vantro.Orvex.ArtifactHall;

/// <summary>The texts of the artifact hall.</summary>
public class ArtifactHallLocaleSettings : LocaleSettings
{
    public const string ArtifactHallCategory = "artifact_hall";

    [Stored] LocaleTextContext _artifactNameTemplate = new("", ArtifactHallCategory);
    [Stored] LocaleTextContext _artifactDescriptionTemplate = new("", ArtifactHallCategory);
    [Stored] LocaleTextContext _unlockArtifactButtonContext = new("button_unlock", ArtifactHallCategory);
    [Stored] LocaleTextContext _upgradeArtifactButtonContext = new("button_build", ArtifactHallCategory);
    [Stored] LocaleTextContext _collectArtifactButtonContext = new("button_collect", ArtifactHallCategory);
    [Stored] LocaleTextContext _lockedMessageContext = new("locked_message", ArtifactHallCategory);
    [Stored] LocaleTextContext _unlockableMessageContext = new("unlockable_message", ArtifactHallCategory);

    public LocaleTextContext ArtifactNameTemplate => _artifactNameTemplate;
    public LocaleTextContext ArtifactDescriptionTemplate => _artifactDescriptionTemplate;
    public LocaleTextContext UnlockArtifactButtonContext => _unlockArtifactButtonContext;
    public LocaleTextContext UpgradeArtifactButtonContext => _upgradeArtifactButtonContext;
    public LocaleTextContext CollectArtifactButtonContext => _collectArtifactButtonContext;
    public LocaleTextContext LockedMessageContext => _lockedMessageContext;
    public LocaleTextContext UnlockableMessageContext => _unlockableMessageContext;
}
