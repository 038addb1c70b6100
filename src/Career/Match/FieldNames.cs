using System.Runtime.CompilerServices;

namespace Kestova.Career;

/// <summary>Names the men of a field by the position each stands nearest to. Remembered while the field lives.</summary>
public static class FieldNames
{
    private sealed class Named(FieldingPosition[] field)
    {
        public readonly FieldingPosition[] fielders = [.. field];
        public readonly FieldingPosition[] names =
            Array.ConvertAll(field, fielder => FieldingPosition.getClosestPosition(fielder.position.x, fielder.position.y, false));

        /// <summary>The same names as bits.</summary>
        public uint mask;

        public bool Fits(FieldingPosition[] field)
        {
            if (field.Length != fielders.Length) return false;
            for (int i = 0; i < field.Length; i++)
                if (!ReferenceEquals(field[i], fielders[i])) return false;
            return true;
        }
    }

    private static readonly ConditionalWeakTable<FieldingPosition[], Named> cache = [];

    public static FieldingPosition[] Of(FieldingPosition[] field) => Find(field).names;

    public static uint MaskOf(FieldingPosition[] field) => Find(field).mask;

    private static Named Find(FieldingPosition[] field)
    {
        if (cache.TryGetValue(field, out var named) && named.Fits(field)) return named;
        named = new Named(field);
        foreach (var name in named.names) named.mask |= CommentaryLines.Bit(name);
        cache.AddOrUpdate(field, named);
        return named;
    }
}
