namespace Vantro.Orvex.Alliances;

/// <summary>Beside what opens a screen: only ranks with this right may have it open. Whoever loses the right reads so, and the screen closes.</summary>
public class AllianceRight : Behaviour
{
    [Stored] AlliancePermission _permission;

    public AlliancePermission Permission => _permission;

    public GenericLoadAndShowUI Screen => GetComponent<GenericLoadAndShowUI>()!;

    /// <summary>None for a dialog.</summary>
    public SectionID? Section => GetComponent<SectionDirectorBase>()?.MySectionId;
}
