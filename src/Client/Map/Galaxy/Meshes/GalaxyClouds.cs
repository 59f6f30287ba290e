using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Navigation;

/// <summary>Lets the renderer beside it show the clouds among the stars of the galaxy. Those in a faction's space have its colour.</summary>
public class GalaxyClouds : Behaviour
{
    [Stored] int _seed = 11;
    [Stored] ColourDatabase _colours;

    protected override void OnCreated()
    {
        // Without a window nobody sees them.
        if (GraphicsDevice.Current == null)
            return;

        GetComponent<MeshRenderer>()!.Material!.MainTexture = CloudField.None;

        // Not a routine of its own: the map hides the galaxy while it shows a system.
        Paint(GalaxyNode.Galaxy).RunApart();
    }

    IEnumerator Paint(OptimisedGalaxy galaxy)
    {
        Texture? realms = null;
        if (galaxy != null)
        {
            var (colours, extent) = (galaxy.Factions.Distinct().ToDictionary(static faction => faction, ColourOf), Transform.LocalScale.X);
            yield return ThreadSwitch.ToWorker;
            realms = RealmMap.Draw(galaxy, extent, colours);
            yield return ThreadSwitch.ToMain;
        }

        if (this != null)
            CloudField.Paint(GetComponent<MeshRenderer>()!.Material!, _seed, realms);
    }

    Color? ColourOf(long faction) =>
        FactionsManager.Instance.TryGetFaction(faction, out var ruler) && _colours.GetEntryForIdentifier($"faction_color_{ruler.RefId?.LocaId}") is { } entry ? entry.Asset : null;
}
