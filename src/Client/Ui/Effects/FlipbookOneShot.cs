namespace Vantro.UI;

/// <summary>Starts the film of its image from the beginning whenever it comes back.</summary>
public class FlipbookOneShot : Behaviour
{
    static readonly int StartTimeId = NameHash.Of("_StartTime");

    protected override void OnEnabled()
    {
        if (GetComponent<Image>() is not { } image)
        {
            Debug.LogError("No Image component found");
            return;
        }

        if (image.Material == null)
            return;

        image.Material.Values.SetFloat(StartTimeId, (float)Clock.Time);
        image.MarkDirty();
    }
}
