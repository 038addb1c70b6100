using static Kestova.Career.MatchPreviewRules;

namespace Kestova.Career;

/// <summary>What he could say about the others, the pitch and the odds.</summary>
internal sealed partial class CoachTalk
{
    private void AddHomePitch(string art)
    {
        if (art == "flat")
            Add("home-pitch", 2,
                "It's a flat one at ours, so every batter gets a lift, theirs as well. Expect plenty of runs.",
                "Flat track at ours today, boss. Every batter gets a lift, so no total is safe.",
                "Our flat pitch helps every batter out there, theirs too. This could be a run-fest.");
        if (art is not ("cracked" or "green")) return;
        var (pitch, kind, ours, theirs) = art == "cracked" ? ("cracked pitch", "spinner", us.Spinners, them.Spinners) : ("green belt", "seamer", us.Seamers, them.Seamers);
        if (ours > 0)
            Add("home-pitch", 2,
                $"Our {pitch} helps every {kind} today, theirs as well. We've got {Word(ours)}{(theirs < 1 ? ", and they have none" : $" to their {Word(theirs)}")}.",
                $"Our {pitch} lifts every {kind}, boss, and " + (ours > theirs ? "we've got more of them. That suits us."
                    : ours < theirs ? "they've got more of them. We need to be sharp."
                    : "we've got as many as they have."),
                $"Plenty for the {kind}s on our {pitch} today, boss: we've got {Word(ours)}, they've got {(theirs < 1 ? "none" : Word(theirs))}.");
        else if (theirs > 0)
            Add("home-pitch", 3,
                $"Our {pitch} helps every {kind}, and we haven't got one fit. Their {Word(theirs)} will enjoy it.",
                $"No {kind} fit for us on our own {pitch}, boss. Their {Word(theirs)} will fancy it.",
                $"We've got no {kind} fit for our own {pitch}, boss, and they've got {Word(theirs)}. That's a worry.");
    }

    private void AddPitch(string pitch)
    {
        if (them.PitchBad.Count > 0)
        {
            var they = new Group(them.PitchBad);
            int n = them.PitchBad.Count;
            Add("pitch", 2,
                $"{they.Start("their batters")} {(n == 2 ? "both struggle" : they.Verb("struggles", "struggle"))} on {pitch}. Let's get at {they.Verb("him", "them")} early.",
                $"{Cap(pitch)} won't suit {they.Inside("their batters")}, boss. Attack {they.Verb("him", "them")} from ball one.",
                $"{they.Start("their batters")} {they.Verb("doesn't", "don't")} like {pitch}. That's our way in.");
        }
        if (us.PitchGood.Count > 0)
        {
            var they = new Group(us.PitchGood);
            Add("pitch", 2,
                $"{they.Start("our batters")} {they.Verb("loves", "love")} {pitch}. This is {they.Verb("his", "their")} kind of day.",
                $"{Cap(pitch)} today, boss: just what {they.Inside("our batters")} {they.Verb("likes", "like")}.",
                $"Expect big things from {they.Inside("our batters")} on {pitch}.");
        }
        if (us.PitchBad.Count > 0)
        {
            string name = Pick(us.PitchBad);
            if (HasToPlay(name))
                Add("pitch", 2,
                    $"{name} struggles on {pitch}. Don't expect too much from him today.",
                    $"{Cap(pitch)} doesn't suit {name}, boss. He'll find it hard going today.",
                    $"Not a day for {name}: he struggles on {pitch}. Others will have to make the runs.");
            else
                AddChange("pitch", 2,
                    $"{name} struggles on {pitch}. Think about leaving him out.",
                    $"{Cap(pitch)} doesn't suit {name}, boss. I'd leave him out today.",
                    $"Not a day for {name}: he struggles on {pitch}. Maybe give someone else a go.");
        }
        if (them.PitchGood.Count > 0)
        {
            var they = new Group(them.PitchGood);
            Add("pitch", 2,
                $"{they.Start("their batters")} {they.Verb("loves", "love")} {pitch}. Keep {they.Verb("him", "them")} quiet.",
                $"{Cap(pitch)} suits {they.Inside("their batters")}, so we have to keep {they.Verb("him", "them")} quiet.",
                $"Watch {they.Inside("their batters")} on {pitch}, boss. {they.Verb("He'll", "They'll")} fancy it.");
        }
    }

    private void AddTheirOpeners()
    {
        if (them.OpenersPoorNewBall.Count == 0) return;
        var they = new Group(them.OpenersPoorNewBall);
        Add("new-ball", 2,
            $"{they.Start("their openers")} {they.Verb("struggles", "both struggle")} against the new ball. Our opening bowlers need to be at it.",
            $"Get at {they.Inside("their openers")} early, boss: {they.Verb("he's", "they're")} poor against the new ball.",
            $"{they.Start("their openers")} {they.Verb("doesn't", "don't")} like the new ball. Early wickets are there for us.");
    }

    private void AddDangerMan()
    {
        if (them.InForm is not { Length: > 0 } name) return;
        string? figures = them.InFormRuns > 0 ? Count(them.InFormRuns, "run") : them.InFormWickets > 0 ? Count(them.InFormWickets, "wicket") : null;
        Add("form", 2,
            $"Watch {name}: he's in form{(figures != null ? $", with {figures} this season" : "")}.",
            (figures != null ? $"{name} has {figures} this season and he's in form. He's the one we have to stop." : $"{name} is in form, boss. He's the one we have to stop."),
            $"Their danger man is {name}. He's in form{(figures != null ? $", with {figures} already" : "")}, so be ready for him.");
    }

    private void AddTheirBowlers()
    {
        if (them.Death.Count > 1)
        {
            var they = new Group(them.Death);
            int n = them.Death.Count;
            Add("death", 1,
                $"They've got {Word(n)} death bowlers, so we want our runs before the last four overs.",
                $"{they.Start("their bowlers")} bowl well at the death, so don't leave it late, boss.",
                $"Get the runs early, boss. {Cap(Word(n))} of their bowlers are at their best at the death.");
        }
        if (them.Finisher is { Length: > 0 } finisher)
            Add("death", 1,
                $"{finisher} finishes games for them. Save a good bowler for the last few overs.",
                $"Keep something back for {finisher}, boss. He's dangerous at the death.",
                $"{finisher} is their finisher. Keep a good bowler for the death.");
        if (them.Powerplay.Count > 0)
        {
            string name = Pick(them.Powerplay);
            Add("bowlers", 1,
                $"{name} is dangerous with the new ball. See him off and the runs will come.",
                $"Careful early on, boss: {name} is at his best in the powerplay.",
                $"{name} is their new-ball threat. See out his overs, then go for our shots.");
        }
        if (them.Unconventional.Count > 0)
        {
            string name = Pick(them.Unconventional);
            Add("bowlers", 1,
                $"Watch {name}'s action, boss. New batters take a few balls to read him.",
                $"{name} has an odd action. Our new batters should play him carefully at first.",
                $"New batters struggle to pick {name}'s action, boss. Give him respect early on.");
        }
        if (them.Erratic.Count > 0)
        {
            string name = Pick(them.Erratic);
            Add("bowlers", 1,
                $"{name} sprays it about, boss. There'll be runs when he bowls.",
                $"{name} is erratic. Be patient and the bad balls will come.",
                $"There's always a bad ball in {name}, boss. Make him pay when it comes.");
        }
    }

    private void AddTheirBatters()
    {
        if (them.BigHitters.Count > 1)
        {
            var they = new Group(them.BigHitters);
            int n = them.BigHitters.Count;
            Add("batters", 1,
                $"They've got {Word(n)} big hitters, boss. Keep it tight and make them take risks.",
                $"{they.Start("their batters")} can clear the ropes. No loose balls today.",
                $"{they.Start("their batters")} will go big, boss. Hit your lengths and they'll give us chances.");
        }
        if (them.Walls.Count > 0)
        {
            string name = Pick(them.Walls);
            Add("batters", 1,
                $"{name} is hard to get out, boss. Be patient and build the pressure.",
                $"{name} will dig in. We'll need patience to shift him.",
                $"Getting {name} out will take time, boss. Keep the pressure on at the other end.");
        }
    }

    /// <param name="chance">Ours, in per cent.</param>
    /// <param name="opening">It is the first league match of the season.</param>
    internal static string[] OddsLines(int chance, int batEdge, int bowlEdge, bool opening)
    {
        var (tool, skill) = batEdge < bowlEdge ? ("ball", "bowling") : ("bat", "batting");
        return chance switch
        {
            <= 20 =>
            [
                "Big ask, boss. They're a lot stronger than us, so anything from this one is a bonus.",
                "They're a lot better than us on paper, boss. Let's make them work for it.",
                "Nobody expects anything from us today, boss. Let's enjoy it and see what happens.",
                "Long odds, boss. One big innings or a hot spell and anything can happen.",
            ],
            >= 80 =>
            [
                "We're the stronger side by a distance, boss. Just don't let the lads get complacent.",
                "We should win this one, boss. Let's not make it harder than it needs to be.",
                "On paper it's a mismatch, boss. Let's make sure it's one on the pitch too.",
                "We're heavy favourites, boss. Treat them with respect and the result will follow.",
            ],
            <= 40 when batEdge > bowlEdge =>
            [
                "They're the stronger side, and it's their batting that worries me. We need early wickets.",
                "Their batting's the danger, boss. Early wickets, or they'll run away with it.",
                "They can bat, boss. Our bowlers need to be sharp from the first over.",
            ],
            <= 40 =>
            [
                "They're the stronger side, and it's their bowling that worries me. We need a good start.",
                "Their bowling's the problem, boss. See off the new ball and we're in this.",
                "Their attack will test us, so our batters have to be at it. A good start is everything.",
            ],
            >= 60 =>
            [
                $"We're a bit stronger, boss, mostly with the {tool}. Don't give them a sniff.",
                $"Our {skill} gives us the edge today, boss. Let's make it count.",
                $"We're the better side, boss, and it's our {skill} that makes the difference. Stay switched on.",
            ],
            <= 45 when opening =>
            [
                "First game of the season, and they're slight favourites. Let's set the tone, boss.",
                "New season, boss, and they just shade it on paper. Let's start by proving the numbers wrong.",
                "Season opener, and they just have the edge. A win here would send a message, boss.",
            ],
            <= 45 =>
            [
                "They're slight favourites, boss, but only just. One good spell swings it.",
                "They just edge it on paper, boss. Let's prove the numbers wrong.",
                "They're a touch stronger, boss. Nothing we can't turn around.",
            ],
            >= 55 when opening =>
            [
                "First game of the season, and we're slight favourites. Let's set the tone, boss.",
                "New season, boss, and we just shade it on paper. A win would be the perfect start.",
                "Season opener, and we've got the edge, boss. Let's start with a win.",
            ],
            >= 55 =>
            [
                "We're slight favourites, boss, but only just. Let's not let it slip.",
                "We just edge it on paper, boss. Let's make it count.",
                "We're a touch stronger, boss. Now let's go and show it.",
            ],
            _ when opening =>
            [
                "First game of the season and nothing between us on paper. Let's set the tone, boss.",
                "New season, clean slate, boss. Nothing between us on paper, so let's start as we mean to go on.",
                "Season opener, boss, and there's nothing in it. Let's get off to a flyer.",
            ],
            _ =>
            [
                "Nothing much between us, boss. It'll come down to who holds their nerve.",
                "Could go either way, this one. It'll come down to who holds their nerve.",
                "Evenly matched, boss. The small moments will decide this one.",
                "It's fifty-fifty, boss. Whoever wins the big moments wins the game.",
            ],
        };
    }
}
