namespace Vantro.Client.UI;

/// <summary>Elements with one id are drawn with one material.</summary>
public class MaterialGroupID : Behaviour
{
    [Stored] public int GroupID;
}
