namespace Vantro.Client.Sections;

/// <summary>Says beside a feature, in its part of the master scene, which of its sections live in a scene of their own.</summary>
public class SectionScene : Behaviour
{
    [Stored(Optional = true)] SectionSceneSetting[] _settings = [];

    public SectionSceneSetting[] Settings => _settings;
}
