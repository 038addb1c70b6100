/*
 * Offers a load call that has no effect and returns at once.
 */
using Kestova.Engine;

namespace Kestova.Screens;

public sealed class BankBalanceChangePrefab : ProjectBaseBehavior
{
    public static void load(Node canvas, float delay) { }
}
