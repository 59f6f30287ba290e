/*
 * Gives fixed answers, unclaimed and order 0, and holds no state.
 */
using Vantro.Client.Core;

namespace Vantro.Orvex.FieldTraining;

[NotBuilt]
public class FieldTrainingCategory
{
    public bool IsClaimed => false;
    public int Order => 0;
}
