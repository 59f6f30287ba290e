#nullable disable
namespace Vantro.Client.UI;

public class StarbaseRenderTextureContext : RenderTextureContext
{
    public int NumberOfDrydocks;

    public override long ArtID => -1;

    public override bool Equals(object obj) => obj is StarbaseRenderTextureContext other && other.NumberOfDrydocks == NumberOfDrydocks;
    public override int GetHashCode() => NumberOfDrydocks;
}
