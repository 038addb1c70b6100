namespace Kestova.Career;

/// <summary>Kept with the career; no rule reads it any more.</summary>
public class InviteFriendBonus
{
    public bool bonus_1_claimed, bonus_2_claimed, bonus_3_claimed, bonus_4_claimed;
}
