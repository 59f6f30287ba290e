using System.Globalization;
using System.IO;
using System.Linq;

/// <summary>Finds the figures of officers.</summary>
public class CharactersIndex : AssetIndex<CharacterDefinition>
{
    /// <summary>Reads the id out of the folders' names, such as "officer_1234_hero". The innermost folder with a number counts.</summary>
    public static bool TryFindId(string resourcePath, ref long indexLong)
    {
        indexLong = 0;
        for (var folder = Path.GetDirectoryName(resourcePath); !string.IsNullOrEmpty(folder) && indexLong == 0; folder = Path.GetDirectoryName(folder))
        {
            indexLong = Path.GetFileNameWithoutExtension(folder).Split('_')
                .Select(part => long.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0).FirstOrDefault(id => id != 0);
        }

        return indexLong != 0;
    }
}
