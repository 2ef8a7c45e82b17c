/// <summary>The sides of a battle. A unit is on exactly one; a door may let several through.</summary>
[Flags]
public enum Faction { None = 1, Human = 2, Alien = 4, Mirage = 8 }
