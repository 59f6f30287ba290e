namespace Vantro.Client.UI;

/// <summary>Another material for a number that isn't enough. It remembers the text's own one.</summary>
struct ShortfallMaterial
{
    Material? _own;
    bool _isPut;

    public void Put(Label? text, Material? material)
    {
        if (text == null || material == null || _isPut)
            return;
        (_own, _isPut) = (text.Material, true);
        text.Material = material;
    }

    public void Remove(Label? text)
    {
        if (text == null || !_isPut)
            return;
        text.Material = _own;
        (_own, _isPut) = (null, false);
    }
}
