namespace Halvane;

/// <summary>Settings that packages look up by name.</summary>
public class DynamicRemoteConfigService(ConfigCache cache)
{
    public DynamicRemoteConfigService() : this(new ConfigCache(loadFromFs: true))
    {
    }

    public ConfigCache Cache => cache;
}
