/// <summary>For pieces that an actor has from the first moment on.</summary>
public sealed class OnInstantiate : SpawnCondition
{
    protected override bool IsTrue => true;
}
