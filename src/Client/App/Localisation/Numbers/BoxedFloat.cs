/*
 * Holds a float that code changes in place through the public field.
 */
namespace Vantro.Client.UI;

public class BoxedFloat : BoxedNumber<float>
{
    public float FloatValue;

    public BoxedFloat()
    {
    }

    public BoxedFloat(float value) => FloatValue = value;

    protected override float Value => FloatValue;
}
