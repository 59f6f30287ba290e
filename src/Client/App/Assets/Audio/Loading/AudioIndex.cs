namespace Vantro.Client.Audio;

/// <summary>Names the templates that answer audio events.</summary>
public abstract class AudioIndex<T> : AssetIndex<T> where T : AudioDefinition
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}
