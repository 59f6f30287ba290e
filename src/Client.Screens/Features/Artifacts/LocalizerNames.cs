namespace Vantro.Orvex.ArtifactHall;

static class LocalizerNames
{
    /// <summary>Chooses the text of a thing with that id. A label that the template leaves out is skipped.</summary>
    public static void Name(this TextLocalizer? label, long id)
    {
        if (label != null)
            label.SetIdentifierParams(id);
    }
}
