using System.Collections.Generic;

namespace Halvane;

public class ConfigProperty
{
    public string? key;
    public string? value;
    public string? configType;
    public List<string>? tags;
}
