/*
 * Holds the mappings that AudioEventCreator loads and subscribes to.
 */
using System.Collections.Generic;

namespace Vantro.Client.Audio;

public class AudioEventMappingManager : SettingsAsset
{
    [Stored] public List<AudioEventMapping> Mappings = new();
}
