using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class LiveChips
{
    // From which tightness on something gives way: first small words, then names, then icons.
    private const int PitchWordStep = 1, StandWordStep = 1, NowStep = 2, PitchArtStep = 3, TightStep = 5, ParWordStep = 5, MostTightness = 6, PitchGoneStep = 7;
    private const int WordSize = 12;
    private const float TightGap = 3, TightPadLeft = 5, TightPadRight = 6, TightParPad = 4, SkyOnlyPad = 4, NameWidth = 64, TightNameWidth = 44, TightestNameWidth = 34;

    private bool fitting;

    /// <summary>0 says everything; each step more leaves something out.</summary>
    public int tightness { get; private set; }

    protected override void SizeChanged() { if (hasShown && IsRunning) Fit(); }

    /// <summary>Leaves out as much as it takes for the row to fit the page.</summary>
    public void Fit()
    {
        if (fitting) return;
        fitting = true;
        bool pitch = views.Exists(view => view.chip.page == Page.Pitch);
        int most = pitch ? PitchGoneStep : MostTightness;
        for (tightness = 0; ; tightness++)
        {
            ApplyTightness(tightness, pitch);
            if (tightness == most || rowLayout.WidthWish.Preferred <= Node.Width + .5f) break;
        }
        if (views.Find(view => view.chip.isName) is { } named)
        {
            GiveSpareRoom(named);
            // A whole name tells more than half of one with a small word before it.
            if (IsCut() && named.label.Node.On)
            {
                float cutAt = named.value.TextWidth;
                named.label.Node.On = false;
                GiveSpareRoom(named);
                if (IsCut())
                {
                    named.label.Node.On = true;
                    Trim(named.value, named.chip.value ?? "", cutAt);
                }
            }

            bool IsCut() => named.value.Text.EndsWith('…');
        }
        fitting = false;
    }

    /// <summary>One step may leave out more than it had to: the name takes what is left over.</summary>
    private void GiveSpareRoom(View named)
    {
        if (Node.Width - rowLayout.WidthWish.Preferred is > 0 and var spare) Trim(named.value, named.chip.value ?? "", MathF.Min(NameWidth, named.value.TextWidth + spare));
    }

    private void ApplyTightness(int t, bool pitch)
    {
        bool tight = t >= TightStep;
        rowLayout.Spacing = tight ? TightGap : Gap;
        int shorter = pitch ? 4 : 3;
        float nameWidth = t < shorter ? NameWidth : t == shorter ? TightNameWidth : TightestNameWidth;
        foreach (var view in views)
        {
            var chip = view.chip;
            if (view.words == null)
            {
                view.glyph.Node.On = t < MostTightness;
                view.layout.Padding = !tight ? new(InfoPadLeft, 0, InfoPadRight, 0) : t < MostTightness ? new(TightPadLeft, 0, TightPadRight, 0) : new(SkyOnlyPad, 0, SkyOnlyPad, 0);
                continue;
            }
            view.layout.Padding = tight ? new(TightPadLeft, 0, TightPadRight, 0) : new(PadLeft, 0, PadRight, 0);
            view.label.Node.On = !string.IsNullOrEmpty(chip.label) && t < LabelGoes(chip);
            if (chip.page == Page.Pitch)
            {
                view.glyph.Node.On = t < PitchArtStep;
                view.rect.On = t < PitchGoneStep;
            }
            if (view.par != null)
            {
                view.layout.Spacing = tight ? TightGap : RainGap;
                view.parLayout.Padding = new(tight ? TightParPad : ParPad, 0, 0, 0);
                view.balls.Node.On = !string.IsNullOrEmpty(chip.balls) && t < NowStep;
                view.parLabel.Node.On = !string.IsNullOrEmpty(chip.parLabel) && t < ParWordStep;
            }
            if (chip.isName) Trim(view.value, chip.value ?? "", nameWidth);
        }
    }

    private static int LabelGoes(Chip chip) => chip.page switch
    {
        Page.Lineup when !chip.bad && chip.label is NextWord or NextInWord => NowStep,
        Page.Stand => StandWordStep,
        Page.Pitch => PitchWordStep,
        _ => int.MaxValue,
    };

    private static void Trim(Label label, string full, float width) => NameFit.Fit(label, full, "", width, WordSize);
}
