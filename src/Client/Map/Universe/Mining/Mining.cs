namespace Vantro.Orvex.Universe;

/// <summary>What is seen of a mine: rocks or gas, and a shine for as long as there is something to gather.</summary>
public class Mining : BuildingBlock
{
    [Stored] public SceneObject FullMineVFX;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Mining;

    public void SetMineState(bool hasResource)
    {
        FullMineVFX.SetActive(hasResource);
    }

    protected override void Setup()
    {
        base.Setup();
        hasUpdatedOnce = hasLateUpdatedOnce = true;
    }
}
