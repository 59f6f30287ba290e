using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Audio;

public class AudioEventMappingManager : SettingsAsset
{
    [Stored] public List<AudioEventMapping> Mappings = new();
}
